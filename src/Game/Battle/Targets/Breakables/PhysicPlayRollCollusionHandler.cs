/*
 * Starts a looping sound at the first contact of a whole block and has it stopped after
 * rollSoundTime seconds. The pending stop in mSoundCor is never cleared, so it also bars a second
 * start.
 */
namespace Windage.Battle.Targets.Breakables;

/// <summary>Lets a block be heard to roll, once, from the first thing that it touches.</summary>
public sealed class PhysicPlayRollCollusionHandler : Component
{
    private const string Rolling = "ph_rockRoll";

    private PhysicPlayBreakCtrl breakCtrl = null!;
    private Routine? mSoundCor;

    protected override void OnCreated() => breakCtrl = Object.GetInParents<PhysicPlayBreakCtrl>()!;

    protected override void OnContact(in Contact contact)
    {
        if (mSoundCor is not null || breakCtrl.rollSoundTime <= 0 || !breakCtrl.IsWhole)
            return;
        SoundManager.Instance.Play(Rolling, loop: true);
        mSoundCor = Game.DelayedCall(StopRolling, breakCtrl.rollSoundTime);
    }

    protected override void OnDestroyed()
    {
        if (mSoundCor is not { } running)
            return;
        // The delayed stop is called off and done here at once, so the loop doesn't outlast the
        // block.
        Game.CancelCall(running);
        StopRolling();
    }

    private static void StopRolling() => SoundManager.Instance.Stop(Rolling);
}
