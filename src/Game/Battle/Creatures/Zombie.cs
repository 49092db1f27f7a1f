using Windage.Engine.Navigation;

namespace Windage.Battle.Creatures;

/// <summary>
/// One of the walking dead: comes out of the ground, goes one of its field's ways towards the player, each in its own gait, and strikes at the end
/// of it. How it takes a shot is in the other half.
/// </summary>
public sealed partial class Zombie : AnimationPlayer
{
    private enum Doing { Waits, Rises, Walks, Staggers, Strikes, Falls }

    public static readonly string[] WalkAniNames = ["Walk_1", "Walk_2", "Walk_3", "Walk_4", "Walk_5"], HitAniNames = ["Getting_shot_1", "Getting_shot_2"],
        DeathAniNames = ["Dead_1_Falling_front", "Dead_2_Falling_Back"], AttackAniNames = ["Attack_1", "Attack_2", "Attack_3"];
    public const string IdleAniName = "idle_1";

    public static readonly string[] WalkSounds = ["SE_ZOMBIE_WALK1", "SE_ZOMBIE_WALK2", "SE_ZOMBIE_WALK3"],
        AttackSounds = ["SE_ZOMBIE_ATTACK02", "SE_ZOMBIE_ATTACK03", "SE_ZOMBIE_ATTACK04", "SE_ZOMBIE_ATTACK05", "SE_ZOMBIE_ATTACK06"],
        HitSounds = ["SE_ZOMBIE_HIT01", "SE_ZOMBIE_HIT02", "SE_ZOMBIE_HIT03", "SE_ZOMBIE_HIT04", "SE_ZOMBIE_HIT05"],
        DeathSounds = ["SE_ZOMBIE_DEATH01", "SE_ZOMBIE_DEATH02", "SE_ZOMBIE_DEATH03"];

    /// <summary>Units from the player at which it counts as the one that comes for him.</summary>
    private const float Near = 70;

    /// <summary>Seconds in which it has climbed out, from how deep, and those that it takes to turn.</summary>
    private const float RiseTime = 2.4f, Depth = 9.5f, TurnTime = 0.2f;

    /// <summary>Units beside its way, so that two on the same one don't walk as one.</summary>
    private const float Aside = 2.2f;

    /// <summary>Units between two of them: shoulders pass each other.</summary>
    private const float Apart = 3.6f;

    /// <summary>Units at which birds no longer bear it.</summary>
    private const float Frightens = 35;

    /// <summary>How much sooner the next ones of a wave come when none of it walks any more: nobody looks at an empty field for long.</summary>
    private const float Hurry = 6;

    private static readonly PerGame<Zombie?> nearest = new(() => null);

    private readonly List<SceneObject> noRoute = [];
    private ZombieBehavior? behaviour;
    private List<SceneObject>? _route;
    private Doing doing;
    private int routeNodeIdx;
    private float pace = 1, walkSpeed, since, aside, scaresAt, wait;
    private bool isFirstMove = true, isPaused;

    /// <summary>Its gait, drawn for it alone.</summary>
    private string WalkAniName = "";

    [Hidden] public ClipPlayer? ctrlAni { get; private set; }

    /// <summary>It has to climb out before it can set out, as all do that come after the first round.</summary>
    [Hidden] public bool IsBuried { get; set; }

    /// <summary>The living one that is almost at the player; none while all are far.</summary>
    public static TargetObject? Attacker => nearest.Value is { targetObj: { s_isDead: false } target } zombie && zombie && zombie.Object.Active ? target : null;

    protected override void OnCreated()
    {
        ctrlAni = Object.GetInChildren<ClipPlayer>(inactive: true);
        behaviour = Get<ZombieBehavior>();
        limbs = Object.GetInChildren<Engine.Physics.LooseLimbs>(inactive: true);
        ragdoll = Object.GetInChildren<Engine.Physics.Ragdoll>(inactive: true);
        Dice dice = World.Current.Dice;
        WalkAniName = dice.Pick(WalkAniNames);
        aside = dice.Range(-Aside, Aside);
    }

    /// <summary>Those of the first round stand where their way begins while the battle opens; the others lie below.</summary>
    protected override void OnStart()
    {
        if (!isFirstMove)
            return;
        TakePlace();
        if (targetObj is { mediator: not null } target && !target.GetTargetMgr.GetRoundTargets(0).Contains(target))
            Object.Active = false;
        else
            ctrlAni?.Play(IdleAniName);
    }

    // ---- its way

    private FactoryPlugin? mField => field ??= StaticObjectManager.goField?.Get<FactoryPlugin>() ?? Object.World.Scenes.FindComponent<FactoryPlugin>();

    /// <summary>The one that its row names, else any; none in a field without ways.</summary>
    private List<SceneObject> route
    {
        get
        {
            if (_route is null && mField is { EnemyRoutes: { Length: > 0 } all })
                _route = targetObj?.m_targetData.RouteType is > 0 and var wanted && wanted <= all.Length ? all[wanted - 1] : World.Current.Dice.Pick(all);
            return _route ?? noRoute;
        }
    }

    private void TakePlace()
    {
        float size = targetObj?.m_targetData.Scale is > 0 and var scale ? scale : Object.LocalScale.X;
        Object.LocalScale = new Vector3(size * World.Current.Dice.Range(0.94f, 1.07f));
        if (route.Count > 0)
            Object.Position = NodeAt(0);
        if (route.Count > 1)
            Object.Rotation = Angles.Look((NodeAt(1) - Object.Position) with { Y = 0 });
        routeNodeIdx = 1;
        StandOnGround(0);
    }

    private Vector3 NodeAt(int index)
    {
        Vector3 at = route[index].Position;
        if (index == route.Count - 1 && index > 0)
            return at;
        Vector3 way = route[Math.Min(index + 1, route.Count - 1)].Position - route[Math.Max(index - 1, 0)].Position;
        return way.LengthSquared() > 0 ? at + Vector3.Normalize(Vector3.Cross(Vector3.UnitY, way)) * aside : at;
    }

    /// <summary>Sets out, or goes on after a pause.</summary>
    public override float idle()
    {
        AnimUtility.SafeResume(ctrlAni);
        isPaused = false;
        if (targetObj is { s_isDead: true })
            return 0;
        if (!isFirstMove)
        {
            if (doing == Doing.Strikes)
                attack();
            else if (doing is not (Doing.Waits or Doing.Rises))
                moveToPlayer();
        }
        else
        {
            isFirstMove = false;
            if (_route is null)
                TakePlace();
            pace = targetObj?.m_targetData.MoveSpeed is > 0 and var wanted ? wanted : 1;
            wait = targetObj?.m_targetData.CtrlAniStartDelay ?? 0;
            IsBuried |= targetObj?.mediator is { CurPlayer.curRound: > 0 };
            if (IsBuried)
                StandOnGround(Depth);
        }
        return ctrlAni ? ctrlAni.Length(WalkAniName) : 0;
    }

    private void Wait(float time)
    {
        wait -= IsBuried && IsFieldEmpty() ? time * Hurry : time;
        if (wait > 0)
            return;
        if (IsBuried)
            Rise();
        else
            moveToPlayer();
    }

    /// <summary>Of its wave only those live that lie in the earth yet.</summary>
    private bool IsFieldEmpty()
    {
        if (targetObj is not { mediator: { } battle } target)
            return false;
        foreach (TargetObject other in target.GetTargetMgr.GetRoundTargets(battle.CurPlayer.curRound))
            if (other is { s_isDead: false, isRealTarget: true } && other.aniPlayer is not Zombie { IsBuried: true, doing: Doing.Waits })
                return false;
        return true;
    }

    /// <summary>Earth breaks open, and it climbs out.</summary>
    private void Rise()
    {
        (doing, since) = (Doing.Rises, 0);
        ctrlAni?.Play("Walk_3");
        playRandomSound(AttackSounds, 1);
        StirUp();
        Tween.Delay(RiseTime / 2, StirUp, Object);
    }

    private void StirUp()
    {
        if (Ground.Current is { } ground)
            Global.CreateEffect("Prefabs/Effect/grave_earth", ground.At(Object.Position.X, Object.Position.Z));
    }

    /// <summary>Goes to the next node of its way, or strikes behind the last one.</summary>
    public void moveToPlayer()
    {
        if (doing == Doing.Falls)
            return;
        if (routeNodeIdx >= route.Count)
        {
            attack();
            return;
        }
        doing = Doing.Walks;
        walk();
    }

    public void walk()
    {
        if (!ctrlAni)
            return;
        ctrlAni.CrossFade(WalkAniName);
        ctrlAni.SetSpeed(WalkAniName, pace);
        // No two in step.
        ctrlAni.SetTime(WalkAniName, World.Current.Dice.Range(0, ctrlAni.Length(WalkAniName)));
        // Feet stay where they are set down.
        walkSpeed = (Object.GetInChildren<ModelRenderer>()?.Model?.Clip(WalkAniName)?.GroundSpeed ?? 2) * Object.LossyScale.Y * pace;
        Tween.Delay(World.Current.Dice.Range(0f, 5), playWalkSoundLoop, Object);
    }

    protected override void Tick()
    {
        float time = Time.Delta;
        if (isPaused || time <= 0)
            return;
        since += time;
        switch (doing)
        {
            case Doing.Waits when !isFirstMove:
                Wait(time);
                break;
            case Doing.Rises:
                float risen = Math.Min(since / RiseTime, 1);
                StandOnGround(Depth * (1 - risen * risen * (3 - 2 * risen)));
                if (risen >= 1)
                    moveToPlayer();
                break;
            case Doing.Walks:
                Step(time);
                break;
            case Doing.Falls:
                Fall(time);
                break;
        }
        if (doing is Doing.Walks or Doing.Strikes && Distance < Near && (Attacker is null || nearest.Value is { } other && Distance < other.Distance))
            nearest.Value = this;
    }

    private float Distance => behaviour is null ? float.MaxValue : behaviour.FromPlayer;

    private void Step(float time)
    {
        Vector3 way = (NodeAt(routeNodeIdx) - Object.Position) with { Y = 0 };
        float left = way.Length(), step = walkSpeed * time;
        if (left > 0.01f)
        {
            Object.Rotation = Quaternion.Slerp(Object.Rotation, Angles.Look(way), Math.Min(time / TurnTime, 1));
            Object.Position += way / left * Math.Min(step, left);
            bool isCrowded = GoRound(way / left, step);
            StandOnGround(0);
            ScareBirds();
            // Another one may stand where its way ends.
            if (isCrowded && routeNodeIdx == route.Count - 1 && behaviour is { IsBeforePlayer: true })
                left = 0;
        }
        if (step < left)
            return;
        if (++routeNodeIdx >= route.Count)
            attack();
    }

    /// <summary>Nobody walks through another: the one behind goes round. Says whether somebody was there.</summary>
    private bool GoRound(Vector3 way, float step)
    {
        if (targetObj is null)
            return false;
        Vector3 aside = Vector3.Cross(Vector3.UnitY, way), off = default;
        foreach (TargetObject other in targetObj.GetTargetMgr.GetAllTargets())
        {
            if (other == targetObj || other.s_isDead || other.aniPlayer is not Zombie { doing: Doing.Walks or Doing.Staggers or Doing.Strikes } before || before.Distance > Distance)
                continue;
            Vector3 between = (Object.Position - before.Object.Position) with { Y = 0 };
            float gap = between.Length();
            // No nearer, and on to the side where there is more room.
            if (gap < Apart)
                off += between / Math.Max(gap, 0.1f) * Math.Min(Apart - gap, step) + aside * (Vector3.Dot(between, aside) < 0 ? -step : step);
        }
        Object.Position += off;
        return off != default;
    }

    /// <summary>Birds on its way fly up before it: in fog one sees those first.</summary>
    private void ScareBirds()
    {
        if (targetObj is null || Time.Now < scaresAt)
            return;
        scaresAt = Time.Now + 0.5f;
        foreach (TargetObject other in targetObj.GetTargetMgr.GetAllTargets())
            if (other.normalBehavior is LandingSpotBehavior perch && Utils.CheckDistance(perch.Object.Position, Object.Position, Frightens))
                perch.Alert();
    }

    private void StandOnGround(float below)
    {
        if (Ground.Current is { } ground)
            Object.Position = ground.At(Object.Position.X, Object.Position.Z) - new Vector3(0, below * Object.LossyScale.Y, 0);
    }

    // ---- at the end of it

    /// <summary>Strikes, again and again.</summary>
    public override float attack()
    {
        if (doing == Doing.Falls)
            return 0;
        Tween.CancelAll(Object);
        doing = Doing.Strikes;
        behaviour?.FacePlayer();
        return playRandomAttack();
    }

    private float playRandomAttack()
    {
        playRandomSound(AttackSounds, 1);
        if (!ctrlAni)
            return 0;
        string clip = World.Current.Dice.Pick(AttackAniNames);
        ctrlAni.CrossFade(clip);
        float length = ctrlAni.Length(clip);
        Tween.Delay(length, () => playRandomAttack(), Object);
        return length;
    }

    /// <summary>Its blow has come down. One that stands behind a fence strikes the air.</summary>
    public void Strike()
    {
        if (doing == Doing.Strikes && targetObj is { s_isDead: false } && behaviour is { IsBeforePlayer: true })
            behaviour.HitEvent();
    }

    // ---- sounds

    private static void playRandomSound(string[] list, float volume) => SoundManager.Instance.Play(World.Current.Dice.Pick(list), volume: volume);

    private void playWalkSoundLoop()
    {
        if (doing != Doing.Walks)
            return;
        playRandomSound(WalkSounds, 0.7f);
        Tween.Delay(World.Current.Dice.Range(3f, 7), playWalkSoundLoop, Object);
    }

    // ---- pause

    public override bool StopAnimation()
    {
        if (doing == Doing.Falls)
            return false;
        Tween.CancelAll(Object);
        isPaused = true;
        return false;
    }

    public override bool PauseAnimation()
    {
        StopAnimation();
        if (isPaused)
            AnimUtility.SafePause(ctrlAni);
        return false;
    }
}
