using System.Globalization;
using Windage.Rewards.Offers;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Popups;
using Windage.Ui.Shop;

namespace Windage.Rewards.Weapons;

/// <summary>Makes one weapon after another more powerful, where the lobby has a tab for that. It leads on into the next level.</summary>
public sealed class WeaponLarge_DataInjection : PrizePage
{
    private const int ShotgunOpenLevl = 5, LockedText = 41001;

    /// <summary>For levels and for hunts: the shelves of the arsenal that each tab brings together.</summary>
    private static readonly int[] Rifles = [0, 2], Shotguns = [1, 3];

    private readonly WeaponShopData shop = new() { currentUpgradeIndex = (int)UpgradeItem.muzzle };
    private List<WeaponData> shown = [];
    private int weaponDataIndex;

    [Child("Page/Tabs/Rifles")] public Toggle m_toggle_rifle { get; set; } = null!;
    [Child("Page/Tabs/Shotguns")] public Toggle m_toggle_shotGun { get; set; } = null!;
    [Child("Page/Weapon")] public WeaponLarge m_weaponLarge { get; set; } = null!;

    private WeaponData Weapon => shown[weaponDataIndex];

    protected override void OnCreated()
    {
        base.OnCreated();
        Currency.Write = AdGetGoldPanel.ShortForm;
    }

    protected override void OnStart()
    {
        base.OnStart();
        LobbyTabs.MakeRoom(m_weaponLarge.Object.Rect!);
        foreach (WeaponData weapon in Shotguns.Concat(Rifles).SelectMany(shop.GetShelf))
            Player.instance.SetWeaponInfo(weapon.weaponID, Math.Max((int)weapon.weaponState - 1, 0));
        m_toggle_shotGun.Changed += isOn => Choose(isOn ? Shotguns : Rifles);
        m_weaponLarge.m_leftArrow_Button.Clicked += () => Turn(-1);
        m_weaponLarge.m_rightArrow_Button.Clicked += () => Turn(1);
        m_weaponLarge.m_equipmentButton.Clicked += ClickEquipment;
        m_weaponLarge.m_updateAttribute.Clicked += ClickUpdate;
        m_weaponLarge.m_goto_Button.Clicked += ClickGoto;
        m_weaponLarge.m_updateByAd.Answered += watched =>
        {
            if (!watched)
                return;
            Player.instance.ReduceAdDayCount();
            shop.UpdateAttributeEvent();
            Celebrate();
        };
        Choose(Rifles);
    }

    protected override void OnDestroyed()
    {
        // The arsenal may have taken over.
        if (!UIManager.isEnterShop)
            BattleDataSource.Instance.ClearWeaponShopData();
    }

    /// <summary>A tab opens at a weapon in use.</summary>
    private void Choose(int[] shelves)
    {
        if (shelves == Shotguns && PlayerProxy.Instance.maxlevel < ShotgunOpenLevl)
        {
            AlertTips.ShowTips(string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(LockedText), ShotgunOpenLevl));
            m_toggle_rifle.IsOn = true;
            return;
        }
        shown = [.. shelves.SelectMany(shop.GetShelf)];
        weaponDataIndex = Math.Max(shown.FindIndex(static weapon => weapon.weaponState == ShopWeaponState.Equipped), 0);
        m_weaponLarge.Object.Active = shown.Count > 0;
        if (shown.Count > 0)
            UpdateShow();
    }

    private void Turn(int way)
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        weaponDataIndex = Math.Clamp(weaponDataIndex + way, 0, shown.Count - 1);
        UpdateShow();
    }

    private void UpdateShow()
    {
        int shelf = ShelfOf(Weapon);
        (shop.weaponType, shop.currentWeaponIndex) = (shelf, shop.GetShelf(shelf).ToList().IndexOf(Weapon));
        RefreshPurse();
        UpdateWeaponCanUnlockState();
        m_weaponLarge.UpdateShow(Weapon, hasLeft: weaponDataIndex > 0, hasRight: weaponDataIndex < shown.Count - 1);
        GuideMode();
    }

    /// <summary>A mark on each tab where the next weapon of a line waits for whoever has fully improved the one in use.</summary>
    private void UpdateWeaponCanUnlockState()
    {
        m_toggle_rifle.Object["Point"].Active = Player.instance.CanUnlocked(WeaponType.Riflt);
        m_toggle_shotGun.Object["Point"].Active = Player.instance.CanUnlocked(WeaponType.Shotgun);
    }

    private int ShelfOf(WeaponData weapon) => Enumerable.Range(0, 4).First(shelf => shop.GetShelf(shelf).Contains(weapon));

    private void ClickEquipment()
    {
        SoundManager.Instance.Play(GlobalConstans.SE_CHANGEWEAPON);
        EquipmentGun();
        UpdateShow();
    }

    private void EquipmentGun()
    {
        int before = Player.instance.GetWeaponInUse((WeaponType)DataManager.Instance.csvData.GetWeaponByid(Weapon.weaponID)!.weaponType);
        shop.EquipWeapon();
        if (before > 0)
            Player.instance.SetWeaponInfo(before, (int)WeaponLarge.WeaponState.CanEquipped);
        Player.instance.SetWeaponInfo(Weapon.weaponID, (int)WeaponLarge.WeaponState.Equipped);
    }

    /// <summary>Whoever is short of gold goes and wins some.</summary>
    private void ClickUpdate()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_TIMERACE_ENTRYFEE);
        if (shop.UpgradeItemIsOver)
            return;
        if (shop.Upgrade(CostData.CurrencyType.Gold))
            Celebrate();
        else
            Leave();
    }

    private void Celebrate()
    {
        UpdateShow();
        m_weaponLarge.Celebrate();
    }

    /// <summary>Where a weapon that he doesn't have is to be had.</summary>
    private void ClickGoto()
    {
        if (Weapon.canLookADGet && AdRewardPanel.Open(Weapon.weaponID))
            Object.Destroy();
        else
            (Object.World.Scenes.FindComponent<UIBookMarkPanel>() ?? UIBookMarkPanel.Open())?.OpenArsenal(DataManager.Instance.csvData.GetWeaponByid(Weapon.weaponID));
    }

    /// <summary>To the map, and no farther.</summary>
    public override void Escape() => base.Leave();

    protected override void Leave()
    {
        base.Leave();
        GotoLevel();
    }

    private static void GotoLevel() => ToEvaluate.OnChoise(PlayerProxy.Instance.maxlevel + 1);

    /// <summary>The hand leads to a better weapon of the same kind that lies unused, or else to more power for the one in use.</summary>
    private void GuideMode()
    {
        if (HasCanEquip(out int targetIndex))
            m_weaponLarge.OpenGuide(targetIndex.CompareTo(weaponDataIndex) switch
            {
                < 0 => WeaponLarge.GuideType.LeftArrow,
                0 => WeaponLarge.GuideType.EquipButton,
                _ => WeaponLarge.GuideType.RightArrow,
            });
        else if (HasCanUpdate())
            m_weaponLarge.OpenGuide(WeaponLarge.GuideType.UpdateButton);
        else
            m_weaponLarge.CloseGuide();
    }

    private bool HasCanUpdate() => Weapon.weaponState == ShopWeaponState.Equipped && m_weaponLarge.IsCanUpdate();

    /// <summary>The best weapon of the kind that is looked at lies unused.</summary>
    private bool HasCanEquip(out int targetIndex)
    {
        WeaponData? best = shop.GetShelf(shop.weaponType).LastOrDefault(static weapon => weapon.IsOwned);
        targetIndex = best is null ? -1 : shown.IndexOf(best);
        return best?.weaponState == ShopWeaponState.CanEquipped;
    }
}
