using Windage.Engine.Navigation;

namespace Windage.Battle.Creatures.Enemies;

/// <summary>
/// An armed enemy in a room: runs in, takes cover, rises to shoot at the player and ducks again, and now and then changes his place. Who is struck
/// in the head falls; any other gives up.
/// </summary>
public sealed class EnemyCtrl : AnimationPlayer
{
    public enum EnemyStateAni { Move, Attack, SpecialAction, Die, InterimState, MaX }
    public enum HitPos { None, HitHead, HitBody }
    public enum ActionState { None, ActionJump, ActionCrouch, Max }

    /// <summary>Seconds until the target hides the body.</summary>
    private const float BodyStays = 5;

    /// <summary>The last of them, and how far one gets in that time.</summary>
    private const float SlipsAway = 0.45f, Dash = 70;

    private const float Reached = 2.5f, TurnTime = 0.12f, EyeHeight = 7;

    /// <summary>Chance of each shot to strike him, and that one changes his place after a volley.</summary>
    private const float Aim = 0.4f, Restless = 0.35f;

    private static readonly List<Hit> seen = [];

    private readonly FSMManager fsmManager = new((int)EnemyStateAni.MaX);
    private Animator mAnimator = null!;
    private Agent? navAgent;
    private EnemyPathfinding? path;
    private List<PathPointInfo> way = [], covers = [];
    private PathPointInfo? cover;
    private bool isCalled, isDie, isFindingPath, attackEnable;
    private int index = -1;
    private float coverLeft;

    /// <summary>Seconds between two shots, shots from one place, seconds that he aims, and points of the player's hundred that a hit costs.</summary>
    public float attackInterval { get; set; } = 0.9f;
    public int repeatCount { get; set; } = 2;
    public float AimTime { get; set; } = 1.1f;
    public int Damage { get; set; } = 17;

    /// <summary>Half of what he sees ahead of him, in degrees.</summary>
    public float angleOfView { get; set; } = 10;

    /// <summary>Seconds at least and at most behind cover.</summary>
    public Vector2 CoverTime { get; set; } = new(1, 2.6f);

    /// <summary>Their first children fall when he does.</summary>
    [Child("Model/weapon", Optional = true)] public SceneObject? weaponTrans { get; set; }
    [Child("Model/hat", Optional = true)] public SceneObject? defenseTrans { get; set; }

    [Hidden] public HitPos dieState { get; private set; }
    [Hidden] public ActionState actionState { get; private set; }

    /// <summary>Where the player stands.</summary>
    private Vector3 playerPos => TargetObject.PlayerBefore(targetObj);

    protected override void OnCreated()
    {
        mAnimator = Object.GetInChildren<Animator>(inactive: true)!;
        navAgent = Get<Agent>();
        // Until it falls, no shot strikes what he holds.
        foreach (SceneObject? holder in (ReadOnlySpan<SceneObject?>)[weaponTrans, defenseTrans])
            if (holder && holder.GetInChildren<Collider>() is { } held)
                held.Enabled = false;
        fsmManager.AddState(new EnemyMove(mAnimator, this));
        fsmManager.AddState(new EnemyAttack(mAnimator, this));
        fsmManager.AddState(new EnemyAction(mAnimator, this) { Speed = 10 });
        fsmManager.AddState(new EnemyDie(mAnimator, this));
        fsmManager.AddState(new EnemyInterimState(mAnimator, this));
    }

    /// <summary>Those of later rounds wait behind their doors, unseen.</summary>
    protected override void OnStart()
    {
        TakeWay();
        if (!isCalled && targetObj is { mediator: not null } target && !target.GetTargetMgr.GetRoundTargets(0).Contains(target))
            Object.Active = false;
    }

    // ---- his way

    private void TakeWay()
    {
        if (path || targetObj is not { } target || BattleRoomManager.Instance.roomInfo is not { } room)
            return;
        room.Init();
        if (!room.allPaths.TryGetValue(target.m_targetData.RouteType, out List<EnemyPathfinding>? ways) || ways.Count == 0)
            return;
        path = World.Current.Dice.Pick(ways);
        (way, covers) = (path.GetAllPoints(), path.GetAttackPoints());
        if (way.Count > 0)
            Object.Position = Ground.Current?.At(way[0].postion.X, way[0].postion.Z) ?? way[0].postion;
    }

    /// <summary>His round has come.</summary>
    public override float idle()
    {
        if (isDie || isCalled)
            return 0;
        isCalled = true;
        TakeWay();
        if (navAgent)
            navAgent.Speed *= targetObj?.m_targetData.MoveSpeed is > 0 and var pace ? pace : 1;
        Tween.Delay(targetObj?.m_targetData.CtrlAniStartDelay ?? 0, () =>
        {
            if (path is { roomDoor: { } door })
                door.OnOpenTheDoor(targetObj?.mediator?.CurPlayer.curRound ?? 0);
            SetNextPathPoint();
        }, Object);
        return 0;
    }

    /// <summary>On to the next place of his way, then to a free place behind cover.</summary>
    public void SetNextPathPoint()
    {
        if (isDie)
            return;
        actionState = ActionState.None;
        attackEnable |= index == 1;
        index++;
        isFindingPath = true;
        fsmManager.ChangeState((int)EnemyStateAni.Move);
        if (index >= way.Count)
            ChooseCover();
        Vector3? goal = index < way.Count ? way[index].postion : cover ? cover.postion : null;
        if (goal is not { } place || !navAgent)
        {
            EnterAttack();
            return;
        }
        navAgent.IsStopped = false;
        navAgent.GoTo(place);
    }

    private void ChooseCover()
    {
        List<PathPointInfo> free = covers.FindAll(c => c.TakenBy is not { } other || !other);
        if (free.Count == 0)
            return;
        if (cover)
            cover.TakenBy = null;
        cover = World.Current.Dice.Pick(free);
        cover.TakenBy = this;
    }

    protected override void Tick()
    {
        if (isDie || Time.Delta <= 0 || targetObj is { s_isDead: true })
            return;
        fsmManager.OnStay();
        if (isFindingPath)
            Walk();
        else if (actionState != ActionState.ActionJump)
            LookAtPoint();
        if (coverLeft > 0 && (coverLeft -= Time.Delta) <= 0)
        {
            if (covers.Count > 1 && World.Current.Dice.Chance(Restless))
                SetNextPathPoint();
            else
                EnterAttack();
        }
    }

    private void Walk()
    {
        Vector3 goal = index < way.Count ? way[index].postion : cover ? cover.postion : Object.Position;
        if (((goal - Object.Position) with { Y = 0 }).Length() > Reached && navAgent is { HasPath: true })
        {
            AttackDetection();
            return;
        }
        if (index < way.Count)
            SetNextPathPoint();
        else
            TakeCover();
    }

    public void StopImmediate()
    {
        if (!navAgent)
            return;
        navAgent.ClearPath();
        navAgent.IsStopped = true;
    }

    /// <summary>Ducks where he is, for a while.</summary>
    public void TakeCover()
    {
        isFindingPath = false;
        StopImmediate();
        actionState = ActionState.ActionCrouch;
        fsmManager.ChangeState((int)EnemyStateAni.SpecialAction);
        coverLeft = World.Current.Dice.Range(CoverTime.X, CoverTime.Y);
    }

    /// <summary>Leaps the way he looks, stands for a moment, and tells that he is ready for more.</summary>
    public void Leap(Action? ready = null)
    {
        (isFindingPath, coverLeft) = (false, 0);
        StopImmediate();
        actionState = ActionState.ActionJump;
        fsmManager.ChangeState((int)EnemyStateAni.SpecialAction, () => fsmManager.ChangeState((int)EnemyStateAni.InterimState, ready));
    }

    // ---- seeing and shooting

    public void EnterAttack()
    {
        (isFindingPath, coverLeft) = (false, 0);
        StopImmediate();
        fsmManager.ChangeState((int)EnemyStateAni.Attack);
    }

    /// <summary>On his way he shoots only at whom he happens to look at.</summary>
    public void AttackDetection()
    {
        if (!isFindingPath || !attackEnable)
            return;
        Vector3 to = (playerPos - Object.Position) with { Y = 0 };
        if (Angles.Between(Object.Forward, to) <= angleOfView && CheckObstacle(to, to.Length()) && World.Current.Dice.Chance(Time.Delta))
            EnterAttack();
    }

    /// <summary>True when nothing but enemies stands between.</summary>
    public bool CheckObstacle(Vector3 direction, float distance)
    {
        Rays.CastAll(Object.Position + new Vector3(0, EyeHeight, 0), direction, seen, distance, Layers.Mask("Wall", "Ground"));
        return seen.TrueForAll(static h => h.Collider.Object.Tag is "Monster" or "miss");
    }

    public void LookAtPoint()
    {
        Vector3 way = (playerPos - Object.Position) with { Y = 0 };
        if (way.LengthSquared() > 1)
            Object.Rotation = Quaternion.Slerp(Object.Rotation, Angles.Look(way), Math.Min(Time.Delta / TurnTime, 1));
    }

    /// <summary>His shot has left: it strikes, or is heard to fly past.</summary>
    public void Shoot()
    {
        PlayAttackFx();
        if (World.Current.Dice.Chance(Aim))
            targetObj?.mediator?.Hurt(Damage);
        else
            SoundManager.Instance.Play("ricochet", volume: 0.6f);
    }

    public void PlayAttackFx()
    {
        SoundManager.Instance.Play("pistol", volume: 0.8f);
        if (weaponTrans)
            Utils.PlayEffectWithName("Prefabs/Effect/muzzle", weaponTrans.FindDeep("muzzle") ?? weaponTrans, 0);
    }

    // ---- being shot

    public override float hit(ShootResult sr, ShootData data, int life, Vector2 direction)
    {
        Global.CreateEffect("Prefabs/Effect/cloth", sr.hitRealPos);
        if (Object.GetInChildren<Ragdoll>() is { } body)
            body.HitPart(sr.hitRealPos, sr.hitNormal);
        if (life > 0 && isFindingPath && CheckObstacle(playerPos - Object.Position, Vector3.Distance(playerPos, Object.Position)))
            EnterAttack();
        return 0;
    }

    public override float death(ShootResult sr, ShootData data)
    {
        (isFindingPath, coverLeft) = (false, 0);
        StopImmediate();
        if (cover)
            cover.TakenBy = null;
        Global.CreateEffect("Prefabs/Effect/cloth", sr.hitRealPos);
        dieState = sr.location == Location.Head ? HitPos.HitHead : HitPos.HitBody;
        fsmManager.ChangeState((int)EnemyStateAni.Die);
        FreeFall(weaponTrans);
        FreeFall(defenseTrans);
        isDie = true;
        Tween.Delay(BodyStays - SlipsAway, SlipAway, Object);
        return BodyStays;
    }

    /// <summary>Nobody looks, he thinks: he makes off to the side in a cloud of dust, as he sits.</summary>
    private void SlipAway()
    {
        Vector3 from = Object.Position, to = from + Object.Right * Dash;
        Global.CreateEffect("Prefabs/Effect/sand", from);
        Global.CreateEffect("Prefabs/Effect/fx_DustFog", from);
        SoundManager.Instance.Play("boing", volume: 0.6f);
        Tween.Value(0, 1, SlipsAway, way => Object.Position = Vector3.Lerp(from, to, way), Object).With(Ease.InCubic);
    }

    /// <summary>What he held falls by itself.</summary>
    private static void FreeFall(SceneObject? holder)
    {
        if (!holder || holder.ChildCount == 0)
            return;
        SceneObject thing = holder.Child(0);
        if (thing.Get<Collider>() is { } collider)
            collider.Enabled = true;
        thing.SetParent(null);
        if (thing.Get<Body>() is { } body)
            (body.IsKinematic, body.Velocity, body.AngularVelocity) = (false, new Vector3(World.Current.Dice.Range(-4f, 4), 9, -3), new Vector3(300, 200, 0));
        Tween.Delay(BodyStays, thing.Destroy, thing);
    }

    /// <summary>The battle is held, or goes on.</summary>
    public void Hold(bool isHeld)
    {
        if (isDie)
            return;
        Enabled = !isHeld;
        mAnimator.Speed = isHeld ? 0 : 1;
        if (navAgent)
            navAgent.IsStopped = isHeld || !isFindingPath;
    }
}
