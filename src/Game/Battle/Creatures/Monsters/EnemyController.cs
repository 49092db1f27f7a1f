/*
 * Moves a monster with a navigation agent along the waypoints of a path, then between attack
 * points, and lets its skills act at each stop. Init picks the path and stands the monster at its
 * start, MonsterActive sets it going, and Tick turns it and tests for arrival. An arrival halts
 * it; if a skill takes over, nothing moves until ResumePathfinding is called, else it goes
 * straight on. The flags isPathFinding and isAttackPathfinding tell Tick which list of points the
 * current goal comes from.
 */
using Windage.Engine.Navigation;

namespace Windage.Battle.Creatures.Monsters;

/// <summary>Leads a monster through its room: in by the door, along its way, then from one place of attack to the next.</summary>
public sealed class EnemyController : Component
{
    /// <summary>A place is reached from here on.</summary>
    private const float minDistance = 4;

    /// <summary>Who gets no farther than this in that many seconds is held up, and takes the place for reached.</summary>
    private const float Stuck = 0.5f, Patience = 3;

    private const float mPauseTime = 0.5f, TurnTime = 0.25f;

    private List<PathPointInfo> mPathPoints = [], attackPoints = [];
    private EnemyPathfinding? mPath;
    private Vector3 playerPos, mLastPos;
    /// <summary>
    /// attackPointIndex stays -1 until the first attack point is drawn; Tick uses it only while
    /// isAttackPathfinding is set, which happens together with the draw.
    /// </summary>
    private int index, attackPointIndex = -1;
    /// <summary>
    /// isAttendPoint means that the last waypoint was reached, enterAttackState that an attack
    /// point has been chosen. Nothing sets either back, so a resumed monster doesn't return to its
    /// way in.
    /// </summary>
    private bool isPathFinding, isAttackPathfinding, isInit, enterAttackState, isAttendPoint, mIsPause, mIsInterrup;
    private float mLastUpdateTime, mPauseDeltaTime;

    [Hidden] public TargetObject? targetObj { get; private set; }
    [Hidden] public Agent? navMeshAgent { get; private set; }
    [Child("hpRoot", Optional = true)] public SceneObject? hpBarPos { get; set; }

    /// <summary>What it is, as rooms tell monsters apart.</summary>
    public MonsterType Kind { get; set; }

    public int maxIndex => mPathPoints.Count - 1;
    public List<PathPointInfo> PathPointList => mPathPoints;
    /// <summary>
    /// An agent that has a path but no speed yet counts as moving, and so does one that still has
    /// speed after its path is gone.
    /// </summary>
    public bool IsMoving => navMeshAgent is { IsRunning: true } agent && (agent.HasPath || agent.Velocity != default);

    private SkillController? Skills => targetObj?.SkillCtrl;
    private MonsterAnimController? Shown => targetObj?.AnimCtrl;
    private int Round => targetObj?.mediator?.CurPlayer.curRound ?? 0;
    private bool IsBox => targetObj is { mMonsterType: MonsterType.Box or MonsterType.Blast };

    protected override void OnCreated()
    {
        navMeshAgent = Get<Agent>();
        // Look turns the body, so the agent must not turn it as well.
        if (navMeshAgent)
            navMeshAgent.Turns = false;
    }

    // ---- its way

    public void Init(TargetObject targetObject, int round)
    {
        targetObj = targetObject;
        mLastUpdateTime = Time.Real;
        if (navMeshAgent)
            navMeshAgent.Speed = targetObject.MoveSpeed;
        InitPathInfo(round);
        if (mPathPoints.Count > 0 && !IsBox)
            StandAt(mPathPoints[0].postion);
        mLastPos = Object.Position;
    }

    private void StandAt(Vector3 place)
    {
        // Without an agent, or when the agent can't be put there, the position is set directly, at
        // ground height if there is a ground.
        if (!navMeshAgent || !navMeshAgent.Warp(place))
            targetObj!.SetPos(Ground.Current is { } ground ? ground.At(place.X, place.Z) : place, world: true);
        // With Y at 0 the body faces the second waypoint without tilting up or down a slope.
        if (mPathPoints.Count > 1)
            Object.Rotation = Angles.Look((mPathPoints[1].postion - Object.Position) with { Y = 0 });
    }

    /// <summary>Those of later rounds aren't there yet.</summary>
    protected override void OnStart()
    {
        if (!isInit && targetObj is { mediator: not null } target && !target.GetTargetMgr.GetRoundTargets(0).Contains(target))
            Object.Active = false;
    }

    private void InitPathInfo(int round)
    {
        if (BattleRoomManager.Instance.roomInfo is not { } room)
        {
            Log.Error("enemyController InitPathInfo BaseRoomInfo is null");
            return;
        }
        room.Init();
        int number = targetObj!.monsterPathType;
        if (room.allPaths.Count == 0)
            Log.Error("enemyController InitPathInfo paths.Count is 0");
        // A path number below 1 leaves both lists of points empty; the code that walks checks
        // their counts before it indexes them.
        if (room.allPaths.Count == 0 || number < 1)
            return;
        if (IsBox)
        {
            List<EnemyPathfinding> free = room.GetAllBoxPaths(number);
            if (free.Count == 0)
            {
                Log.Error($"EnemyController InitPathInfo no found path for box:{number}");
                return;
            }
            mPath = World.Current.Dice.Pick(free);
            // A box takes its path out of the room's choice, so that the next box with this number
            // doesn't land on the same spot. Walking monsters may share a path.
            room.RemoveBoxPath(number, mPath);
        }
        else
        {
            if (room.allPaths.TryGetValue(number, out List<EnemyPathfinding>? ways) && ways.Count > 0)
                mPath = World.Current.Dice.Pick(ways);
            else
                Log.Error($"EnemyController InitPathInfo pathNum is not exist:{number}");
            mPath?.AddMoveTime(round, targetObj.passDoorTime);
        }
        if (mPath)
            (mPathPoints, attackPoints) = (mPath.GetAllPoints(), mPath.GetAttackPoints());
    }

    /// <summary>Its round has come.</summary>
    public void MonsterActive()
    {
        // A second call must not open the door, use the begin skill or start the walk again.
        if (isInit)
            return;
        if (mPath is { roomDoor: { } door })
            door.OnOpenTheDoor(Round);
        isInit = isPathFinding = true;
        if (Skills is { } skills)
            skills.UseBeginSkill();
        if (mPathPoints.Count == 0)
            return;
        // Init has already stood it at this point, so Tick normally counts it as reached soon
        // after and moves on to the next one.
        SetTrackTarget(mPathPoints[0].postion, play: true);
        if (targetObj!.ShowSound.Length > 0)
            SoundManager.Instance.Play(targetObj.ShowSound);
    }

    public void BoxActive()
    {
        if (mPathPoints.Count > 0)
            StandAt(mPathPoints[0].postion);
    }

    private void SetTrackTarget(Vector3 endPos, bool play)
    {
        if (!navMeshAgent)
            return;
        navMeshAgent.IsStopped = false;
        navMeshAgent.GoTo(endPos);
        // With play false the agent sets off but the animation is left as it is. A monster that
        // has no walk clip gets no move effect or sound either.
        if (!play || Shown is not { } shown || !shown.PlayMove())
            return;
        if (targetObj!.MoveEffect.Length > 0 && SceneUtils.FindChild(Object, targetObj.MoveEffectAttach) is { } attach)
            shown.PlayMoveEffect(targetObj.MoveEffect, attach);
        if (targetObj.MoveSound.Length > 0)
            shown.PlayAnimSound(targetObj.MoveSound);
    }

    protected override void Tick()
    {
        if (targetObj is not { s_isDead: false } || !navMeshAgent)
            return;
        Look();
        // The pause is counted here in game time, while HasArrived measures by the real clock.
        if (mIsPause && (mPauseDeltaTime += Time.Delta) >= mPauseTime)
            EndPause();
        // HasArrived also renews the mark for being stuck, so it should run at most once a frame,
        // and only for the goal being walked to.
        if (isPathFinding && mPathPoints.Count > 0 && HasArrived(mPathPoints[index].postion))
            ArriveOnWay();
        else if (isAttackPathfinding && attackPoints.Count > 0 && HasArrived(attackPoints[attackPointIndex].postion))
            ArriveToAttack();
    }

    /// <summary>Ahead while it walks, else at the player.</summary>
    private void Look()
    {
        Vector3 way = navMeshAgent!.Velocity with { Y = 0 };
        // Below about 0.7 units a second (0.7 squared is roughly 0.5) it counts as standing and
        // turns to the player.
        if (way.LengthSquared() < 0.5f)
            way = (TargetObject.PlayerBefore(targetObj) - Object.Position) with { Y = 0 };
        // Each frame covers a share of the angle that is left: a frame of 0.05 seconds turns a
        // fifth of it, and one of 0.25 or more turns all of it. With hardly any direction to go
        // by, the old rotation stays.
        if (way.LengthSquared() > 0.1f)
            Object.Rotation = Quaternion.Slerp(Object.Rotation, Angles.Look(way), Math.Min(Time.Delta / TurnTime, 1));
    }

    private bool HasArrived(Vector3 place)
    {
        // Progress is judged only once more than 3 seconds have passed since the mark. Having
        // moved 0.4 units from it counts as arrived; having moved 2 just sets a new mark, and the
        // distance decides.
        bool isStuck = Time.Real - mLastUpdateTime > Patience;
        if (isStuck)
        {
            isStuck = Vector3.Distance(Object.Position, mLastPos) < Stuck;
            (mLastUpdateTime, mLastPos) = (Time.Real, Object.Position);
        }
        // Height is left out, so a point above or below the monster can still be reached.
        return isStuck || ((place - Object.Position) with { Y = 0 }).Length() <= minDistance;
    }

    private void Halt()
    {
        // Both flags go down before a skill is tried, or Tick would report the same arrival again
        // on the next frame.
        isPathFinding = isAttackPathfinding = false;
        if (navMeshAgent)
            navMeshAgent.IsStopped = true;
        if (Shown is { } shown)
        {
            shown.StopMove();
            shown.PlayIdle();
        }
    }

    private void ArriveOnWay()
    {
        Halt();
        if (index >= maxIndex)
        {
            // Set before the skills are tried, so that ResumePathfinding leads to the attack
            // points once the skill is over.
            isAttendPoint = true;
            // The end skill goes first; the other is tried only if that one wasn't used. Either
            // one keeps the monster standing here.
            if (Skills is { } skills && (skills.UseEndSkill() || skills.UseExceptAttackSkill()))
                return;
            GoToAttack();
            return;
        }
        // The index moves on before a skill may hold the monster up, so that resuming heads for
        // the next waypoint and not for the one just reached.
        index++;
        if (Skills is { } others && others.UseExceptAttackSkill())
            return;
        GoOn(play: true);
    }

    private void GoOn(bool play)
    {
        isPathFinding = true;
        SetTrackTarget(mPathPoints[index].postion, play);
    }

    private void GoToAttack()
    {
        if (attackPoints.Count == 0)
            return;
        enterAttackState = isAttackPathfinding = true;
        attackPointIndex = World.Current.Dice.Range(0, attackPoints.Count);
        SetTrackTarget(attackPoints[attackPointIndex].postion, play: true);
    }

    private void ArriveToAttack()
    {
        Halt();
        playerPos = PlayersPlace;
        // If the attack skill starts, the monster waits for ResumePathfinding. If it doesn't, the
        // monster needs at least one other point to move on to.
        if (Skills is not { } skills || skills.UseAttackSkill(playerPos) || attackPoints.Count < 2)
            return;
        GoToAnotherAttack(play: true);
    }

    private void GoToAnotherAttack(bool play)
    {
        isAttackPathfinding = true;
        // Draws from one place fewer and steps over the current one, so the same point never comes
        // twice in a row. With 4 points and the current one at 1, a draw of 0, 1 or 2 gives 0, 2
        // or 3. Callers make sure that there are at least two.
        int other = World.Current.Dice.Range(0, attackPoints.Count - 1);
        attackPointIndex = other >= attackPointIndex ? other + 1 : other;
        SetTrackTarget(attackPoints[attackPointIndex].postion, play);
    }

    /// <summary>Where to aim at him, a little different each time.</summary>
    private Vector3 PlayersPlace => targetObj?.mediator?.baseView is { shooter: { aimCtrl: not null } shooter } ? shooter.GetPlayerTargetPos()
        : Engine.Rendering.Camera.Main?.Object.Position ?? default;

    // ---- speed and pause

    /// <summary>Only who moves takes it over.</summary>
    public void ResetMoveSpeed(float speed)
    {
        if (speed > 0 && IsMoving)
            navMeshAgent!.Speed = speed;
    }

    /// <summary>For half a second.</summary>
    /// <param name="interrupt">Above 0 it freezes altogether.</param>
    public void PauseMoving(int interrupt)
    {
        // An agent that is stopped already, by an earlier pause or for a skill, ignores the call,
        // so quick hits don't lengthen a pause. The clock for being stuck starts anew, so that the
        // pause isn't taken for a lack of progress.
        if (navMeshAgent is not { IsStopped: false })
            return;
        (navMeshAgent.IsStopped, mIsPause, mPauseDeltaTime, mLastUpdateTime) = (true, true, 0, Time.Real);
        mIsInterrup = interrupt > 0 && Shown is not null;
        if (mIsInterrup)
            Shown!.PauseAction();
    }

    private void EndPause()
    {
        // While a skill is being launched the agent stays stopped, or the monster would slide
        // along during the skill.
        if (Skills?.IsLaunchSkill() != true)
            navMeshAgent!.IsStopped = false;
        (mIsPause, mPauseDeltaTime) = (false, 0);
        // Only a pause that froze the animation may set it running again.
        if (mIsInterrup)
            Shown?.ResumeAction();
        mIsInterrup = false;
    }

    /// <summary>A skill is over: on to the next place.</summary>
    public void ResumePathfinding(bool play, float speed)
    {
        if (!navMeshAgent || targetObj is not { s_isDead: false })
            return;
        // Once it attacks, it changes places. With a single attack point there is nowhere else to
        // go, so it attacks again from where it stands.
        if (enterAttackState)
        {
            if (attackPoints.Count > 1)
                GoToAnotherAttack(play);
            else if (attackPoints.Count == 1)
                ArriveToAttack();
            return;
        }
        // A speed of 0 or less stands for the monster's own MoveSpeed.
        navMeshAgent.Speed = speed > 0 ? speed : targetObj.MoveSpeed;
        if (isAttendPoint)
            GoToAttack();
        else if (mPathPoints.Count > 0)
            GoOn(play);
    }

    public void StopPathfinding() => Halt();

    /// <summary>The battle is held, or over.</summary>
    public void Hold(bool isHeld)
    {
        // Turning the component off stops Tick, and with it steering, arrivals and the count of a
        // pause; the flags and indices stay for when it is let go.
        Enabled = !isHeld;
        if (navMeshAgent)
            navMeshAgent.Enabled = !isHeld;
        if (isHeld)
            Shown?.PauseAction();
        else
            Shown?.ResumeAction();
    }

    public void OnDie()
    {
        // Halt isn't used here because it would also start the idle state.
        isPathFinding = isAttackPathfinding = false;
        if (navMeshAgent)
            navMeshAgent.Enabled = false;
        Shown?.StopMove();
    }
}
