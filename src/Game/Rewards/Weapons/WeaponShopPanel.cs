namespace Windage.Rewards.Weapons;

/// <summary>Weapons for sale, with their prices: what is won or gathered in pieces isn't bought here.</summary>
public sealed class WeaponShopPanel : BackpackPanelMgr
{
    /// <summary>The weapon that it opens at; −1 for the one in use.</summary>
    [Hidden] public int unlockWeaponID { get; set; } = -1;

    protected override Template Card => Resources.Load<Template>("UnPack/Weapon_Item")!;
    protected override bool HasDailyAdvert => false;
    protected override int First => unlockWeaponID;
}
