namespace Windage.Battle.Targets;

/// <summary>Takes back what brought a target's animator into a state, so that each hit and each entrance is shown once.</summary>
[Requires(typeof(Animator))]
public sealed class TargetBaseAnimatorManager : Component
{
    private Animator animator = null!;

    protected override void OnCreated()
    {
        animator = Require<Animator>();
        animator.StateEntered += Forget;
    }

    protected override void OnDestroyed() => animator.StateEntered -= Forget;

    private void Forget(string state)
    {
        foreach (string asked in (ReadOnlySpan<string>)["HitCount", "PlayAdmission", "PlayHitBack"])
            if (animator.HasParameter(asked))
                animator.SetInt(asked, 0);
    }
}
