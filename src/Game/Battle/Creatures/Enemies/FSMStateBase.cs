namespace Windage.Battle.Creatures.Enemies;

/// <summary>What an armed enemy does for a while; may tell when the clip that it began with is over.</summary>
public class FSMStateBase(Animator mAnimator, EnemyCtrl enemyCtrl)
{
    private Action? OnPlayComplete;
    private bool isPlayedComplete;
    private float time;

    protected Animator Animator => mAnimator;
    protected EnemyCtrl Enemy => enemyCtrl;

    /// <summary>Seconds of the state's clip. The animator may still be on its way there.</summary>
    protected float ClipLength => MathF.Max(mAnimator.StateLength, 0.1f);

    public virtual void OnEnter(Action? callBack) => (OnPlayComplete, isPlayedComplete, time) = (callBack, false, 0);

    public virtual void OnStay()
    {
        if (isPlayedComplete || OnPlayComplete is null || (time += Time.Delta) < ClipLength)
            return;
        isPlayedComplete = true;
        OnPlayComplete();
    }

    public virtual void OnExit() => OnPlayComplete = null;
}

/// <summary>Goes to its next place.</summary>
public sealed class EnemyMove(Animator mAnimator, EnemyCtrl enemyCtrl) : FSMStateBase(mAnimator, enemyCtrl)
{
    public override void OnEnter(Action? callBack)
    {
        base.OnEnter(callBack);
        Animator.SetInt("StateIndex", 1);
    }
}

/// <summary>Rises from cover and shoots, a few times, each as long after the other as one takes.</summary>
public sealed class EnemyAttack(Animator mAnimator, EnemyCtrl enemyCtrl) : FSMStateBase(mAnimator, enemyCtrl)
{
    private float mTime;
    private int repeatIndex;

    public override void OnEnter(Action? callBack)
    {
        base.OnEnter(callBack);
        Animator.SetInt("StateIndex", 10);
        (mTime, repeatIndex) = (0, 0);
    }

    public override void OnStay()
    {
        base.OnStay();
        float wait = repeatIndex == 0 ? Enemy.AimTime : Enemy.attackInterval;
        if ((mTime += Time.Delta) < wait)
            return;
        mTime = 0;
        if (repeatIndex >= Math.Max(Enemy.repeatCount, 1))
        {
            Enemy.TakeCover();
            return;
        }
        repeatIndex++;
        Animator.SetInt("StateIndex", 0);
        Animator.SetTrigger("Attack");
        Enemy.Shoot();
    }

    public override void OnExit()
    {
        base.OnExit();
        Animator.ResetTrigger("Attack");
    }
}

/// <summary>Ducks behind its cover, or jumps.</summary>
public sealed class EnemyAction(Animator mAnimator, EnemyCtrl enemyCtrl) : FSMStateBase(mAnimator, enemyCtrl)
{
    public float Speed { get; init; } = 10;

    public override void OnEnter(Action? callBack)
    {
        base.OnEnter(callBack);
        if (Enemy.actionState is EnemyCtrl.ActionState.ActionJump or EnemyCtrl.ActionState.ActionCrouch)
            Animator.SetInt("StateIndex", Enemy.actionState == EnemyCtrl.ActionState.ActionJump ? 12 : 11);
        else
            Log.Error("exist error state");
    }

    public override void OnStay()
    {
        base.OnStay();
        if (Enemy.actionState == EnemyCtrl.ActionState.ActionJump)
            Enemy.Object.Position += Enemy.Object.Forward * Speed * Time.Delta;
    }
}

/// <summary>Struck in the head it falls, else it gives up.</summary>
public sealed class EnemyDie(Animator mAnimator, EnemyCtrl enemyCtrl) : FSMStateBase(mAnimator, enemyCtrl)
{
    public override void OnEnter(Action? callBack)
    {
        base.OnEnter(callBack);
        Animator.SetInt("StateIndex", Enemy.dieState == EnemyCtrl.HitPos.HitHead ? 13 : 14);
    }
}

/// <summary>Stands and waits for what comes next.</summary>
public sealed class EnemyInterimState(Animator mAnimator, EnemyCtrl enemyCtrl) : FSMStateBase(mAnimator, enemyCtrl)
{
    public override void OnEnter(Action? callBack)
    {
        base.OnEnter(callBack);
        Animator.SetInt("StateIndex", 0);
    }
}
