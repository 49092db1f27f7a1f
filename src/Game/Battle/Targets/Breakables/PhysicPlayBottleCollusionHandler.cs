namespace Windage.Battle.Targets.Breakables;

/// <summary>Feels whether a bottle has fallen to the ground. One that only stands there, or is set down softly, stays whole.</summary>
[Requires(typeof(PhysicPlayBottleCtrl))]
public sealed class PhysicPlayBottleCollusionHandler : Component
{
    private const float Hard = 6;
    private static readonly int Ground = Layers.Number("Ground");

    protected override void OnContact(in Contact contact)
    {
        if (contact.Other.Object.Layer == Ground && contact.RelativeVelocity.Length() > Hard)
            Require<PhysicPlayBottleCtrl>().KilledByDropDown();
    }
}
