namespace Windage.Battle.Creatures;

/// <summary>Shows what a walking animal does: turns its behaviour into states of the animator, and its hits and death into movement.</summary>
public sealed partial class NormalAnimatorController : AnimationPlayer
{
    public enum AniState { None, Normal, Alert, Captured, Move, Attack, Hit, Death }
    public enum BehaviorType { Normal, Attack, Escape, Captured }

    /// <summary>A choice and how likely it is.</summary>
    public readonly record struct StateData(byte stateID, ushort weight);

    /// <summary>From this move speed on an animal runs.</summary>
    private const float Run = 0.8f;

    /// <summary>The animal that attacks; only one does at a time.</summary>
    public static readonly PerGame<NormalAnimatorController?> attackingTarget = new(() => null);

    /// <summary>The living one that comes for the player, an animal or one of the dead; none while none does.</summary>
    public static TargetObject? Attacker => attackingTarget.Value is { behaviorType: BehaviorType.Attack, targetObj: { s_isDead: false } target } animal
        && animal && animal.Object.Active ? target : Zombie.Attacker;

    /// <summary>Nobody lies down for fewer seconds.</summary>
    private const float LongRest = 12;

    private float restTime;

    // The animator's state that it waits for, how much of it is to be over, and what comes then.
    private string? waitsFor;
    private float waitsUntil;
    private Action? then;

    // Weights of the poses of a state. At rest they are: feeds, looks, lies down.
    public int[] childStateArray_Normal { get; set; } = [3, 3, 2];
    public int[] childStateArray_Alert { get; set; } = [1];
    public int[] childStateArray_Captured { get; set; } = [1, 1];
    public int[] childStateArray_Attack { get; set; } = [1];

    /// <summary>Whether it stands alarmed for a while and then goes on; others lift their heads and run.</summary>
    public bool m_hasAlert { get; set; } = true;

    /// <summary>How far the dead body sinks into the ground, and in how many seconds.</summary>
    public float m_deathMoveDis { get; set; } = 2;
    public float m_deathMoveTime { get; set; } = 2;

    /// <summary>Seen while it walks.</summary>
    [Child(Optional = true)] public SceneObject? moveEffect { get; set; }

    [Hidden] public Animator animator { get; private set; } = null!;
    [Hidden] public NormalBehavior normalBehavior { get; private set; } = null!;

    /// <summary>What a hit or an alarm makes it do: 1 attack, 2 flee.</summary>
    [Hidden] public StateData[] m_behaviorArray { get; set; } = NormalValue();

    [Hidden]
    public float moveMultiplier
    {
        get;
        set
        {
            field = value;
            animator.SetFloat("MoveMultiplier", value);
        }
    } = 1;

    [Hidden]
    public AniState aniState
    {
        get;
        set
        {
            if (field == value)
                return;
            OnAniStateChange(value);
            field = value;
        }
    }

    [Hidden]
    public BehaviorType behaviorType
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value is BehaviorType.Attack or BehaviorType.Escape)
                normalBehavior.ResetEscPointData();
        }
    }

    /// <summary>As the animator has it: −1 stands.</summary>
    public float moveSpeed { get; private set; } = -1;
    public bool Runs => moveSpeed >= Run;

    /// <summary>It was wounded: from now on it limps.</summary>
    [Hidden]
    public bool IsLame
    {
        get;
        set
        {
            if (field == value || animator.ClipLength("limp") <= 0)
                return;
            field = value;
            animator.ReplaceClip("run", value ? "limp" : "run");
            animator.ReplaceClip("walk", value ? "limp_walk" : "walk");
        }
    }

    protected override void OnCreated()
    {
        animator = Object.GetInChildren<Animator>(inactive: true)!;
        normalBehavior = Require<NormalBehavior>();
    }

    /// <summary>Either of two, as likely as the other.</summary>
    public static StateData[] NormalValue() => [new(1, 1), new(2, 1)];

    /// <summary>Draws by weight; 0 when nothing has any.</summary>
    public static byte RandomState(ReadOnlySpan<StateData> choices)
    {
        int total = 0;
        foreach (StateData choice in choices)
            total += choice.weight;
        int left = World.Current.Dice.Range(0, total);
        foreach (StateData choice in choices)
            if ((left -= choice.weight) < 0)
                return choice.stateID;
        return 0;
    }

    // ---- what it shows

    private void OnAniStateChange(AniState next)
    {
        StopWorkCoro();
        switch (next)
        {
            case AniState.Normal:
                if (targetObj is not { s_isDead: true })
                    normalBehavior.GetLandingSpotCtrl?.LandAll();
                SaveValue(-1, next, DrawPose(childStateArray_Normal, restTime >= LongRest ? childStateArray_Normal.Length : 2));
                break;
            case AniState.Alert when m_hasAlert:
                SaveValue(-1, next, DrawPose(childStateArray_Alert));
                CrossFadeIdle();
                normalBehavior.AlertAction();
                break;
            case AniState.Alert:
                SaveValue(-1, next, DrawPose(childStateArray_Alert));
                CrossFadeIdle();
                normalBehavior.Startle();
                break;
            case AniState.Captured or AniState.Attack:
                SaveValue(-1, next, DrawPose(next == AniState.Attack ? childStateArray_Attack : childStateArray_Captured));
                break;
            case AniState.Death:
                if (moveSpeed < 0)
                    CrossFadeIdle();
                SaveValue(moveSpeed, next, moveSpeed >= Run ? 1 : 2);
                break;
            default:
                ResetAniState();
                break;
        }
    }

    /// <summary>Among the first ones, by weight.</summary>
    private static int DrawPose(int[] weights, int atMost = int.MaxValue)
    {
        int poses = Math.Min(weights.Length, atMost), sum = 0;
        for (int i = 0; i < poses; i++)
            sum += weights[i];
        int left = World.Current.Dice.Range(0, sum);
        for (int i = 0; i < poses; i++)
            if ((left -= weights[i]) < 0)
                return i + 1;
        return 1;
    }

    private void SaveValue(float speed, AniState state, int child, float hitHorizontal = 0, float hitVertical = 0)
    {
        if (speed > Run && normalBehavior.effectHandleScript is { } ground)
            ground.RunEffect();
        moveSpeed = speed;
        animator.SetFloat("MoveSpeed", speed);
        animator.SetFloat("HitHorizontal", hitHorizontal);
        animator.SetFloat("HitVertical", hitVertical);
        animator.SetInt("State", (int)state);
        animator.SetInt("ChildState", child);
    }

    public void ResetAniState() => SaveValue(-1, AniState.None, 0);

    public void CrossFadeIdle() => animator.CrossFade("Idle.Empty", 0.1f);
    public void CrossFadeMove() => animator.CrossFade("Move", 0.25f);

    /// <summary>At rest for so many seconds, or alarmed while it is about to run.</summary>
    public void Idle(float seconds = 0)
    {
        restTime = seconds;
        aniState = behaviorType switch
        {
            BehaviorType.Attack or BehaviorType.Escape => AniState.Alert,
            BehaviorType.Captured => AniState.Captured,
            _ => AniState.Normal,
        };
    }

    /// <summary>Calls once its legs move.</summary>
    public void Move(float speed, Action completion)
    {
        if (behaviorType == BehaviorType.Captured)
            return;
        aniState = AniState.Move;
        SaveValue(speed, AniState.Move, 0);
        WaitFor("Move", 0, completion);
    }

    /// <summary>Staggers; then it has decided what to do.</summary>
    public void Hit(float horizontal, float vertical, Action completion)
    {
        aniState = AniState.Hit;
        SaveValue(-1, AniState.Hit, 0, horizontal, vertical);
        animator.Play("Idle.Empty");
        WaitFor("Hit", 0, () =>
        {
            HitSupplementaryEvents();
            completion();
        });
    }

    public void Attack(Action completion)
    {
        aniState = AniState.Attack;
        WaitFor("Attack01", 0.9f, completion);
    }

    public void Death(Action completion)
    {
        aniState = AniState.Death;
        WaitFor(moveSpeed >= Run ? "Death01" : "Death02", 0.9f, completion);
    }

    public void PlayEffect()
    {
        if (moveEffect)
            moveEffect.Active = true;
    }

    public void StopEffect()
    {
        if (moveEffect)
            moveEffect.Active = false;
    }

    // ---- what it decides

    /// <summary>Attack or flight, unless it has decided already. Where one attacks, the others flee.</summary>
    public void RandomBehaviorState()
    {
        if (behaviorType != BehaviorType.Normal)
            return;
        BehaviorType drawn = (BehaviorType)RandomState(m_behaviorArray);
        if (drawn == BehaviorType.Attack && Attacker is not null)
            drawn = BehaviorType.Escape;
        if (drawn == BehaviorType.Attack)
            attackingTarget.Value = this;
        behaviorType = drawn;
    }

    public void HitSupplementaryEvents()
    {
        RandomBehaviorState();
        aniState = AniState.None;
    }

    // ---- waiting for the animator

    private void WaitFor(string state, float until, Action completion) => (waitsFor, waitsUntil, then) = (state, until, completion);

    protected override void Tick()
    {
        if (waitsFor is null || !animator.IsIn(waitsFor) || animator.StateTime < waitsUntil)
            return;
        StopWorkCoro();
        if (waitsUntil > 0)
            aniState = AniState.None;
        then!();
    }

    private void StopWorkCoro() => waitsFor = null;

    protected override void OnDisabled()
    {
        StopWorkCoro();
        sinking?.Cancel();
        IsLame = false;
    }
}
