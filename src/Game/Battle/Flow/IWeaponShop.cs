namespace Windage.Battle.Flow;

/// <summary>Pages of the weapon shop.</summary>
public enum PanelState { None, Main, RangeSniper, RangeShotGun, BossSniper, BossShotGun, Upgrade, GetWeapon }

/// <summary>What the menus around a battle ask of the weapon shop.</summary>
public interface IWeaponShop
{
    /// <summary>Told whenever another page comes.</summary>
    Action<PanelState>? panelStateChangeEvent { get; set; }
    PanelState panelState { get; }
    IReadOnlyList<IWeaponShopEntry> GetWeaponDataList(int page);
    IReadOnlyList<IWeaponShopEntry> canBuyDiscountWeaponList { get; }
}

public interface IWeaponShopEntry
{
    int weaponID { get; }

    /// <summary>It is sold for less.</summary>
    bool isTakeProportion { get; set; }
}
