/*
 * Passes a hard knock on to the PhysicPlayBreakCtrl found among its parents, which must exist
 * before the first contact.
 */
namespace Windage.Battle.Targets.Breakables;

/// <summary>Breaks a block that something strikes hard, or that strikes something hard.</summary>
public sealed class PhysicPlayBoomCollusionHandler : Component
{
    private static readonly int Fragment = Layers.Number("Fragment");

    private PhysicPlayBreakCtrl breakCtrl = null!;
    private bool mCollision;

    protected override void OnCreated() => breakCtrl = Object.GetInParents<PhysicPlayBreakCtrl>()!;

    protected override void OnContact(in Contact contact)
    {
        SceneObject other = contact.Other.Object;
        // Fragments and blocks of an insulator never break it, and a poundSpeed of zero or less
        // turns breaking off. At 5, a knock of exactly 5 is still borne.
        if (!breakCtrl.IsWhole || mCollision || contact.PointCount == 0 || breakCtrl.poundSpeed <= 0 || other.Layer == Fragment
            || other.Get<PhysicPlayCollusionHandler>() is not null && other.GetInParents<PhysicPlayBreakCtrl>() is { isInsulator: true }
            || contact.RelativeVelocity.Length() <= breakCtrl.poundSpeed)
            return;
        // Set before the call, so no further contact gets through.
        mCollision = true;
        breakCtrl.DeathTarget(contact.Normal);
    }
}
