using System.Globalization;

namespace Windage.Battle.Flow;

/// <summary>What a purchase in the weapon menus is paid with.</summary>
public enum Coin { Nil, Gold, Dim }

/// <summary>How the weapon in use meets a wish of the level.</summary>
public enum WishState { None, YellowWarn, RedWarn }

/// <summary>A wish of a level for the weapon: the value it recommends, and the one it insists on.</summary>
public readonly record struct AttributeShowData(AttributeType type, float value, float noEntryValue)
{
    public WishState state { get; init; }

    /// <summary>Judged anew by the weapon in use. A refill is better the shorter it is.</summary>
    public AttributeShowData UpdateState()
    {
        float has = CacheDataClass.GetAttributeByType(type);
        return this with { state = Reaches(has, value) ? WishState.None : Reaches(has, noEntryValue) ? WishState.YellowWarn : WishState.RedWarn };
    }

    public bool IsMetBy(float has) => Reaches(has, value);

    private bool Reaches(float has, float wished) => type == AttributeType.Reload ? has <= wished : has >= wished;
}

// What the weapon menus share.
public sealed partial class BattleDataSource
{
    private const float PageAfter = 0.1f;
    private const string Arsenal = "Arsenal upgrade";

    private IWeaponShop? s_weaponShopData;
    private WeaponDefine? s_currentShowWeapon;

    /// <summary>The weapon chosen for the next level; 0 until one is.</summary>
    public int useWeaponID { get; set; }

    /// <summary>Where a level's panels show weapons.</summary>
    public SceneObject? weaponPoint { get; set; }

    /// <summary>The bullets that the present hunt gives.</summary>
    public int levelNeedBullet { get; private set; }

    /// <summary>The shop was entered from the lobby, not from a level.</summary>
    public bool isMainUIEnter { get; private set; }
    public PanelState gotoWeaponShopState { get; private set; }
    public Coin coin { get; set; }

    /// <summary>Takes so much from the player; returns what is left, which may be a fraction more than he is credited.</summary>
    public static float GoldSpendCount(float amount)
    {
        float left = Player.instance.dollars - amount;
        Player.instance.SetDollars((int)left, "weapon");
        return left;
    }

    public static float DiamondSpendCount(float amount)
    {
        float left = Player.instance.diamonds - amount;
        Player.instance.SetDiamonds((int)left);
        return left;
    }

    /// <summary>The level's wishes for the weapon, in the order of its row.</summary>
    public AttributeShowData[] WeaponAttributeData()
    {
        levelNeedBullet = 0;
        if (Level is not { } level)
            return [];
        AttributeShowData[] wishes = new AttributeShowData[level.AttributeTypeData.Length];
        for (int i = 0; i < wishes.Length; i++)
        {
            AttributeType type = (AttributeType)level.AttributeTypeData[i];
            wishes[i] = new AttributeShowData(type, level.AttributeValueData[i], level.NoEntryAttributeValueData[i]).UpdateState();
            if (levelNeedBullet == 0 && type == AttributeType.Magazine)
                levelNeedBullet = (int)wishes[i].value;
        }
        return wishes;
    }

    /// <summary>Before a level there is something to decide: the weapon in use is too weak, a stronger one is at hand, or items can be taken along.</summary>
    public bool HasWeaponChoice => Level is not { } level || level.ID != decidedLevel && (level.requireItems.Length > 0 && BattleLinks.Instance.IsUseLevelItem
        || Array.Exists(WeaponAttributeData(), static wish => wish.state != WishState.None)
        || GetCanUseWeaponListByWeaponType((WeaponType)level.fittedWeapon, out int current) is var own && current >= 0 && own.Exists(other => PowerOf(other) > PowerOf(own[current])));

    /// <summary>A card has just asked about weapon and items for it: the field doesn't ask again.</summary>
    public int decidedLevel { get; set; }

    /// <summary>A hunt that was just lost and is tried again: its player knows weapon and task.</summary>
    public int retriedLevel { get; set; }

    private static float PowerOf(WeaponDefine weapon) => Profile.WeaponAttributeData.instance.GetWeaponAttributeValue(weapon.id, AttributeType.Hurt);

    /// <summary>Improved as far as it goes, the weapon is what the level wishes.</summary>
    public bool CanBecomeFit(WeaponDefine weapon) => Array.TrueForAll(WeaponAttributeData(), wish => wish.IsMetBy(AttributeInfo.MostOf(weapon, wish.type)));

    /// <summary>The player's weapons of a type, as the menus order them, and which of them is in use; −1 for none.</summary>
    public static List<WeaponDefine> GetCanUseWeaponListByWeaponType(WeaponType type, out int current)
    {
        List<WeaponDefine> all = [.. Tables.Weapon
            .Where(row => row.isCommon == 1 && row.grade >= 0 && row.weaponType == (int)type && Player.instance.IsWeaponOwn(row.id)).OrderBy(static row => row.orderNum)];
        int inUse = Profile.WeaponAttributeData.instance.CurrentUseWeaponID;
        current = all.FindIndex(row => row.id == inUse);
        return all;
    }

    /// <summary>The cheapest weapon of a type: who owns none gets it to see, and buys it before he shoots.</summary>
    public static WeaponDefine? OnSale(WeaponType type) => Tables.Weapon.Where(row => row.isCommon == 1 && row.price > 0 && row.weaponType == (int)type).MinBy(static row => row.price);

    public static void SetUseWeapon(int weaponID) => Player.instance.SetWeaponInUse(weaponID);

    /// <summary>The player takes another weapon into the level.</summary>
    public void SwitchWeapon(int weaponID)
    {
        useWeaponID = weaponID;
        SetUseWeapon(weaponID);
        Game.instance.StartRoutine(StaticObjectManager.SwapWeapon(weaponID, false, false, null));
        CloseRenderImageWork();
    }

    /// <summary>No weapon is shown any more.</summary>
    public static void CloseRenderImageWork() => EventBus.Broadcast("SetRenderImageCamera", false);

    // ---- the shop: what is kept of it here lasts as long as its scene, however that ends

    /// <summary>Brings the arsenal in over the scene that is open.</summary>
    /// <param name="choosePage">Called when it is there: the page it opens at.</param>
    /// <param name="isWanted">Whether the screen that led there still waits for it.</param>
    public void EnterShop(bool isFromLobby, Func<PanelState> choosePage, Func<bool> isWanted) => GlobalDataSource.Instance.AdditiveLoadScene(Arsenal, () =>
    {
        isMainUIEnter = isFromLobby;
        gotoWeaponShopState = choosePage();
    }, isWanted);

    /// <summary>The arsenal's scene has come, or gone.</summary>
    public void ShopChanged(bool isOpen)
    {
        UIManager.isEnterShop.Value = isOpen;
        EventBus.Broadcast(isOpen ? "UI_OPEN" : "UI_CLOSE", UIEnum.Store);
        ClearWeaponShopData();
    }

    /// <summary>What stands behind the shop's panels while it is open. None without a shop.</summary>
    public IWeaponShop? GetWeaponShopData()
    {
        if (s_weaponShopData is null && BattleLinks.Instance.MakeWeaponShop?.Invoke() is { } made)
        {
            s_weaponShopData = made;
            made.panelStateChangeEvent = WeaponStorePanelStateCut;
        }
        return s_weaponShopData;
    }

    public void ClearWeaponShopData() => s_weaponShopData = null;

    /// <summary>Opens the panel of a page of the shop; at its end, what was there before.</summary>
    public void WeaponStorePanelStateCut(PanelState state)
    {
        switch (state)
        {
            case PanelState.None:
                LeaveShop();
                break;
            case PanelState.Main:
                Open(UITag.WeaponMainUIPanel);
                break;
            case PanelState.GetWeapon:
                Open(UITag.WeaponEquipPop);
                break;
            default:
                Game.DelayedCall(() =>
                {
                    if (s_weaponShopData?.panelState == state)
                        Open(state == PanelState.Upgrade ? UITag.WeaponUpgradeUIPanel : UITag.WeaponChooseUIPanel);
                }, PageAfter);
                break;
        }
    }

    /// <summary>Whoever closes it knows where the player goes.</summary>
    public void CloseShop()
    {
        GlobalDataSource.Instance.UnLoadScene(Arsenal, null);
        foreach (UITag panel in (ReadOnlySpan<UITag>)[UITag.WeaponMainUIPanel, UITag.WeaponChooseUIPanel, UITag.WeaponUpgradeUIPanel, UITag.WeaponEquipPop])
            Close(panel);
    }

    private void LeaveShop()
    {
        CloseShop();
        if (isMainUIEnter)
            EventBus.Broadcast("ReturnMainUI");
        else
            Open(GlobalDataSource.Instance.gameType == GameType.Animal ? UITag.WeaponWarn : UITag.WeaponChoose);
    }

    /// <summary>The weapon on the shop's first page: one that is cheaper now, else the player's rifle. It stays until it is cleared.</summary>
    public WeaponDefine? GetWeaponShopShowWeaponDefine()
    {
        IReadOnlyList<IWeaponShopEntry> cheaper = GetWeaponShopData()?.canBuyDiscountWeaponList ?? [];
        if (s_currentShowWeapon is { } shown)
        {
            // The shop is built anew for each visit; the price stays as it was.
            if (cheaper.FirstOrDefault(entry => entry.weaponID == shown.id) is { } known)
                known.isTakeProportion = true;
            return shown;
        }
        int id = Player.instance.GetWeaponInUse(WeaponType.Riflt);
        if (cheaper.Count > 0)
        {
            IWeaponShopEntry chosen = cheaper[World.Current.Dice.Range(0, cheaper.Count)];
            chosen.isTakeProportion = true;
            id = chosen.weaponID;
        }
        return s_currentShowWeapon = Tables.GetWeaponByid(id);
    }

    public void ClearWeaponShopShowWeaponDefine() => s_currentShowWeapon = null;

    /// <summary>Where a weapon lies in the shop; false when it is not there.</summary>
    public bool GetWeaponInWeaponShopPostion(WeaponDefine weapon, out int page, out int index, out IWeaponShopEntry? entry)
    {
        page = (WeaponType)weapon.weaponType switch
        {
            WeaponType.Riflt or WeaponType.Sniper => 2,
            WeaponType.Shotgun => 3,
            WeaponType.Shotgun_Range => 1,
            _ => 0,
        };
        IReadOnlyList<IWeaponShopEntry> all = GetWeaponShopData()?.GetWeaponDataList(page) ?? [];
        for (index = 0; index < all.Count; index++)
            if (all[index].weaponID == weapon.id)
            {
                entry = all[index];
                return true;
            }
        (index, entry) = (0, null);
        return false;
    }

    /// <summary>Money in few letters: "1,234", "1,235K", "123M".</summary>
    public static string Numdispose(string digits)
    {
        if (digits.Length < 4)
            return digits;
        if (digits.Length < 7)
            return Group(digits);
        int thousands = (digits.Length - 6) / 3, head = (digits.Length - 6) % 3 + 3;
        long shown = long.Parse(digits[..head], CultureInfo.InvariantCulture) + (digits[head] >= '5' ? 1 : 0);
        return Group(shown.ToString(CultureInfo.InvariantCulture)) + (thousands == 0 ? "K" : "M");

        static string Group(string number) => number.Length > 3 ? $"{number[..^3]},{number[^3..]}" : number;
    }
}
