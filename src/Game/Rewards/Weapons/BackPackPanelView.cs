using Windage.Engine.Assets;

namespace Windage.Rewards.Weapons;

/// <summary>The backpack as a strip of cards.</summary>
public sealed class BackPackPanelView : BackpackPanelMgr
{
    protected override Template Card => Resources.Load<Template>("UnPack/BackpackItemNew")!;
}
