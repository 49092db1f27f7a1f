using Windage.Engine.Assets;

namespace Windage.Rewards.Weapons;

/// <summary>Weapons for sale, with their prices: what is won or gathered in pieces isn't bought here.</summary>
public sealed class WeaponShopPanel : BackpackPanelMgr
{
    protected override Template Card => Resources.Load<Template>("UnPack/Weapon_Item")!;
    protected override bool HasAdverts => false;
}
