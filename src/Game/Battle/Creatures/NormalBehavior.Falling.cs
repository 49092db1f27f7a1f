using System.Numerics;
using Windage.Engine.Physics;

namespace Windage.Battle.Creatures;

public partial class NormalBehavior
{
    private Ragdoll? ragdoll;
    private Routine? recovery;
    private Action? s_deathCall;

    public bool HasRagdoll => ragdoll;

    /// <summary>It lies, as animals do that rest.</summary>
    public bool IsLieDown() => animatorController && animatorController.animator.GetBool("AnimalLieDown");

    /// <summary>Staggers away from a hit, then runs.</summary>
    public void Hit(Vector2 direction)
    {
        StopNavWork();
        if (animatorController)
            animatorController.Hit(direction.X, direction.Y, NewRun);
    }

    /// <summary>The part that was struck gives way, and a moment later the animal runs.</summary>
    public void RagdollManagerHit(Vector3 position, Vector3 direction, float hitPower)
    {
        if (!animatorController || !ragdoll)
            return;
        animatorController.animator.SetBool("AnimalLieDown", false);
        StopNavWork();
        ragdoll.HitPart(position, direction * hitPower);
        Game.CancelCall(recovery);
        recovery = Game.DelayedCall(Recover, 0.5f);
    }

    private void Recover()
    {
        if (!IsLiving || !animatorController)
            return;
        animatorController.HitSupplementaryEvents();
        if (animatorController.animator.IsIn("Attack.Attack01"))
            return;
        animatorController.CrossFadeIdle();
        NewRun();
    }

    /// <summary>Falls: the part next to the place takes the hit, the whole body is swept along. Calls when it lies still.</summary>
    public void RagdollManagerDeath(Vector3 position, Vector3 direction, float pointPower, float globalPower, Action deathCall)
    {
        Game.CancelCall(recovery);
        s_deathCall = deathCall;
        if (IsLieDown() && animatorController!.animator.IsIn("Idle.Normal.Behavior") && FoldedLegs() is { } legs)
            ragdoll!.Lock(legs);
        ragdoll!.Fall(direction * pointPower, position, direction * globalPower);
    }

    /// <summary>The limbs that stay bent when one that lay down dies.</summary>
    private string[]? FoldedLegs() =>
        targetObject?.m_targetData is { boneProfileID: > 0 } row && GlobalConstans.LieDownAnimalIDs.Contains(row.ID)
        && DataManager.Instance.csvData.GetAnimalProfileByID(row.boneProfileID) is { } limbs
            ? [limbs.leftElbow, limbs.rightElbow, limbs.leftKnee, limbs.rightKnee, limbs.leftArm, limbs.rightArm, limbs.leftHips, limbs.rightHips]
            : null;

    private void SinkOnce()
    {
        Action? call = s_deathCall;
        s_deathCall = null;
        call?.Invoke();
    }
}
