namespace Windage.Rewards.Weapons;

/// <summary>A weapon for its price, bought where it is offered.</summary>
public static class WeaponPurchase
{
    /// <summary>What is kept under a weapon's name.</summary>
    private const int New = -1, Seen = 1;

    public static bool IsForGold(WeaponDefine weapon) => (CurrencyType)weapon.currentcyType is CurrencyType.Coin or CurrencyType.Dollar;
    public static bool IsForAdverts(WeaponDefine weapon) => (CurrencyType)weapon.currentcyType == CurrencyType.RewardAdView;

    /// <summary>Enough adverts were watched: the shop hands it over when it is looked at.</summary>
    public static bool IsPaidByAdverts(WeaponDefine weapon) => IsForAdverts(weapon) && Player.instance.rewardAdViews >= weapon.price;

    /// <summary>As it stands on a button: of adverts, how many were watched too.</summary>
    public static string Price(WeaponDefine weapon) =>
        IsForAdverts(weapon) ? $"{Math.Min(Player.instance.rewardAdViews, weapon.price)}/{weapon.price}" : Global.CurrencyScaleConversion(weapon.price);

    /// <summary>Of what it is paid with.</summary>
    public static string Picture(WeaponDefine weapon) => IsForGold(weapon) ? "coin" : IsForAdverts(weapon) ? "ad" : "diamond";

    /// <param name="button">With its label and its icon.</param>
    /// <param name="weapon">What it sells.</param>
    public static void ShowPrice(Button button, WeaponDefine weapon)
    {
        button.Object.FindDeep("Text")!.Require<Label>().Text = Price(weapon);
        button.Object.FindDeep("Icon")!.Require<Image>().Sprite = Resources.Load<Sprite>(Picture(weapon));
    }

    /// <summary>A level has unlocked them: from now on they are for sale, and new in the shop until they are looked at.</summary>
    public static void SetWeaponState(IEnumerable<int> weapons)
    {
        foreach (int id in weapons.Where(Player.instance.IsWeaponInactive))
        {
            Player.instance.SetWeaponInStock(id);
            Preferences.SetInt(DataManager.Instance.csvData.Weapon.Get(id)!.name, New);
        }
    }

    public static bool IsNew(WeaponDefine weapon) => Preferences.GetInt(weapon.name, Seen) != Seen;
    public static void LookAt(WeaponDefine weapon) => Preferences.SetInt(weapon.name, Seen);

    /// <summary>By what the player has now.</summary>
    public static bool CanPurChase(WeaponDefine weapon) => weapon.price > 0 && CanPay(weapon);

    private static bool CanPay(WeaponDefine weapon) => !Player.instance.IsWeaponOwn(weapon.id) && weapon.price <= Balance(weapon);

    /// <summary>What the player has of the currency that it costs.</summary>
    public static int Balance(WeaponDefine weapon) => (CurrencyType)weapon.currentcyType switch
    {
        CurrencyType.Coin or CurrencyType.Dollar => Player.instance.dollars,
        CurrencyType.Diamond => Player.instance.diamonds,
        _ => 0,
    };

    /// <summary>Takes the price and hands the weapon over; false and nothing else if he can't pay it, or has it.</summary>
    public static bool Pay(WeaponDefine weapon, string reason)
    {
        if (!CanPay(weapon))
            return false;
        if (IsForGold(weapon))
            Player.instance.SetDollars(Player.instance.dollars - weapon.price, reason);
        else
            Player.instance.SetDiamonds(Player.instance.diamonds - weapon.price);
        Player.instance.SetWeaponOwn(weapon.id);
        RewardLinks.Instance.Reports.LogWeaponPurchase(weapon.id);
        return true;
    }

    /// <summary>The same for one that has a price, and shows it.</summary>
    /// <param name="weapon">Its row.</param>
    /// <param name="reason">Where he bought it.</param>
    /// <param name="from">What is said of it.</param>
    /// <param name="closed">Called once he has seen it.</param>
    public static bool Buy(WeaponDefine weapon, string reason, WeaponUnlockType from = WeaponUnlockType.Normal, Action? closed = null)
    {
        if (!CanPurChase(weapon) || !Pay(weapon, reason))
            return false;
        OnPurchaseSuccess(weapon, from, closed);
        return true;
    }

    /// <summary>Shows a weapon that has just become the player's.</summary>
    public static void OnPurchaseSuccess(WeaponDefine weapon, WeaponUnlockType from, Action? closed)
    {
        if (Resources.Load<Template>("UnPack/Gain_weaponNew")?.Instantiate().Get<PurchaseSuccess>() is not { } popup)
            return;
        popup.OnShow(weapon, from);
        (popup.isWinPanel, popup.OnPurchaseClose) = (true, closed);
    }
}
