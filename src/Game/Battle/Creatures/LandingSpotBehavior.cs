namespace Windage.Battle.Creatures;

/// <summary>Lets battles treat a place where birds sit as an animal: it never moves, and a shot near it frightens them all.</summary>
public sealed class LandingSpotBehavior : MaBehavior
{
    private const float Reach = 50;

    /// <summary>On the ground, or on water.</summary>
    protected override void OnStart()
    {
        if (Rays.Cast(Object.Position + new System.Numerics.Vector3(0, Reach, 0), -System.Numerics.Vector3.UnitY, out Hit hit, 2 * Reach, Layers.Mask("Ground", "SelfWater")))
            Object.Position = hit.Point;
    }

    public override void Alert() => GetLandingSpotCtrl?.ScareAll();
}
