using Windage.Engine.Physics;

namespace Windage.Battle.Targets.Breakables;

/// <summary>Breaks a block that something strikes hard, or that strikes something hard.</summary>
public sealed class PhysicPlayBoomCollusionHandler : Component
{
    private const string Rolling = "ph_rockRoll";
    private static readonly int Fragment = Layers.Number("Fragment");

    private PhysicPlayBreakCtrl breakCtrl = null!;
    private Routine? mSoundCor;
    private bool mCollision;

    protected override void OnCreated() => breakCtrl = Object.GetInParents<PhysicPlayBreakCtrl>()!;

    protected override void OnContact(in Contact contact)
    {
        if (!breakCtrl.IsWhole)
            return;
        if (mSoundCor is null && breakCtrl.rollSoundTime > 0)
        {
            SoundManager.Instance.Play(Rolling, loop: true);
            mSoundCor = Game.DelayedCall(StopRolling, breakCtrl.rollSoundTime);
        }
        SceneObject other = contact.Other.Object;
        if (mCollision || contact.PointCount == 0 || breakCtrl.poundSpeed <= 0 || other.Layer == Fragment
            || other.Get<PhysicPlayCollusionHandler>() is not null && other.GetInParents<PhysicPlayBreakCtrl>() is { isInsulator: true }
            || contact.RelativeVelocity.Length() <= breakCtrl.poundSpeed)
            return;
        mCollision = true;
        breakCtrl.DeathTarget(contact.Normal);
    }

    protected override void OnDestroyed()
    {
        if (mSoundCor is not { } running)
            return;
        Game.CancelCall(running);
        StopRolling();
    }

    private static void StopRolling() => SoundManager.Instance.Stop(Rolling);
}
