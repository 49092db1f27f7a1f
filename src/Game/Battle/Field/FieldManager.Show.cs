namespace Windage.Battle.Field;

/// <summary>The opening show of a level: its steps, the panels that belong to them, and what begins when it is over.</summary>
public sealed partial class FieldManager
{
    /// <summary>The row of the move that leads from the target back to the eye.</summary>
    private const int ReturnAnimation = 34;
    private const int NoTarget = -1;
    private const float ShortestShow = 0.5f, LongestShow = 6;

    /// <summary>Where the shooter's eye is for who draws a camera's way.</summary>
    private static readonly Vector3 EyeOfTemplates = new(0, 8.5f, 0);

    private OpeningOfAShow_Animal? show;
    private Action<Shoot_Res_Status>? jobdone;

    /// <summary>The step that a tap skips.</summary>
    private int s_canSkipStepIndex;

    /// <summary>The view goes back to where it was when a step ends.</summary>
    private bool s_isForceReset;

    /// <summary>Seconds of the shot that runs, and until it has arrived at what it shows.</summary>
    private float shotTime, arrivalTime;
    private Routine? leadOn;
    private Action? openPanel;

    private static TableData Tables => DataManager.Instance.csvData;

    /// <summary>Plays the level's opening; the callback hears <see cref="Shoot_Res_Status.AttendAnim"/> at its end.</summary>
    public void PlayAttend(Action<Shoot_Res_Status>? jobdone, Shooter.Shooter shooter)
    {
        if (!s_showCamera)
            s_showCamera = Camera.Main;
        if (!s_uicamera)
            s_uicamera = shooter.Object.Parent?.Get<Shoot>()?.uiCamera;
        this.jobdone = jobdone;
        LevelDefine? level = Tables.GetLevelByID(shooter.baseView?.proChallengData?.ID ?? 0);
        int animation = level?.CameraAnimationID ?? 0;
        s_isForceReset = Tables.GetCameraAniamtionByID(AnimationOf(animation, shooter))?.LookAnimalID == NoTarget;

        bool isRetried = level is not null && BattleDataSource.Instance.retriedLevel == level.ID;
        BattleDataSource.Instance.retriedLevel = 0;
        OpeningOfAShowStepBase[] steps = (GameType?)level?.gameType switch
        {
            GameType.Animal when isRetried => [],
            GameType.Animal =>
            [
                new OpeningOfAShowStep_Ainmal02(Shot(animation), () => Open(UITag.WeaponWarn)),
                new OpeningOfAShowStep_Ainmal03(Shot(ReturnAnimation), () => BattleDataSource.Close(UITag.HuntTaskUIPanel)),
            ],
            GameType.Common when s_isForceReset => [new OpeningOfAShowStep_Ainmal02(Shot(animation), () => Open(UITag.WeaponChoose))],
            GameType.Common =>
            [
                new OpeningOfAShowStep_Ainmal02(Shot(animation), () => Open(UITag.WeaponChoose)),
                new OpeningOfAShowStep_Ainmal03(Shot(ReturnAnimation), () => BattleDataSource.Close(UITag.WeaponChoose)),
            ],
            _ => [],
        };
        show = new OpeningOfAShow_Animal(steps) { startEventType = ShowStart, endEventType = ShowEnd, resetRotation = shooter.Object.Rotation };
        if (steps.Length == 0)
        {
            // Without a show nothing would ever open the battle, nor wake the animals of its level.
            if (level is null)
                CameraAnimationEnd();
            else
                show.CameraAnimationEndCall();
            return;
        }
        s_canSkipStepIndex = 1;
        EventBus.Broadcast(ShowPlay);

        Func<CameraAnimationModeBase?> Shot(int id) => () =>
        {
            CameraAnimationModeBase? shot = CreatCameraAnimation(id, shooter, s_showCamera!, show!);
            (shotTime, arrivalTime) = shot ? (shot.totalTime, shot.arrivalTime) : (0, 0);
            return shot;
        };
    }

    /// <summary>A tap while the opening runs.</summary>
    public void JumpAttend(Action<Shoot_Res_Status>? jobdone = null, Action? button = null)
    {
        if (openPanel is not null)
        {
            openPanel();
        }
        else if (leadOn is { IsDone: false })
        {
            EventBus.Broadcast(ShowPlay);
        }
        else if (show is not null && show.stepIndex == s_canSkipStepIndex)
        {
            show.Skip();
        }
    }

    private void OpeningOfAShowPlay()
    {
        Game.CancelCall(leadOn);
        openPanel = null;
        if (s_isForceReset && show?.stepIndex >= 0)
            show.Skip();
        else
            show?.Play();
    }

    private void CameraAnimationStart()
    {
        if (s_uicamera)
            s_uicamera.Enabled = false;
    }

    /// <summary>The battle begins.</summary>
    private void CameraAnimationEnd()
    {
        BattleDataSource.Close(UITag.AnimalInformationUI);
        int level = Global.currLevel;
        BattleDataSource.Instance.OpenBattleUI(Tables.GetChallengeDataByID(level)?.ConstraintType ?? 0, Tables.GetLevelByID(level)?.gameType ?? 0);
        if (s_uicamera)
            s_uicamera.Enabled = true;
        if (s_showCamera)
            s_showCamera.Object.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        jobdone?.Invoke(Shoot_Res_Status.AttendAnim);
        AttendAnimOk = true;
    }

    /// <summary>The panel waits until the camera has arrived: it would cover the flight. A tap brings it at once.</summary>
    private void Open(UITag panel)
    {
        openPanel = () =>
        {
            openPanel = null;
            Game.CancelCall(leadOn);
            BattleDataSource.Close(UITag.AnimalInformationUI);
            // The panel's start button leads on. With nothing to decide the view goes on at once, without a panel a tap leads on, or time.
            if (panel == UITag.WeaponChoose && !BattleDataSource.Instance.HasWeaponChoice)
                leadOn = Game.DelayedCall(static () => EventBus.Broadcast(ShowPlay), ShortestShow);
            else if (!BattleDataSource.Open(panel))
                leadOn = Game.DelayedCall(static () => EventBus.Broadcast(ShowPlay), Math.Clamp(shotTime - arrivalTime, ShortestShow, LongestShow));
            BattleDataSource.Instance.decidedLevel = 0;
        };
        leadOn = Game.DelayedCall(openPanel, arrivalTime);
        // On its way the camera's goal is named.
        if (arrivalTime > 0 && BattleDataSource.Instance.lookObjectName.Length > 0)
            BattleDataSource.Open(UITag.AnimalInformationUI);
    }

    /// <summary>0 stands for the move of the level's field.</summary>
    private static int AnimationOf(int id, Shooter.Shooter shooter) => id != 0 ? id
        : Tables.GetFieldShapeDataByID(Tables.GetFieldDataByID(shooter.baseView?.proChallengData?.FieldID ?? 0)?.FieldShapeID ?? 0)?.CameraAnimationID ?? 0;

    /// <summary>Puts a camera move of the table into the scene; none when there is no such move, or nothing that it could look at.</summary>
    public static CameraAnimationModeBase? CreatCameraAnimation(int cameraAnimationID, Shooter.Shooter shooter, Camera showCamera, OpeningOfAShow_Animal show)
    {
        if (Tables.GetCameraAniamtionByID(AnimationOf(cameraAnimationID, shooter)) is not { } row || row.AnimationMode is not (0 or 1 or 3 or 4 or 6))
            return null;
        bool isPlain = row.AnimationMode == 0, isFree = row.AnimationMode == 3;
        if (!isPlain && !(isFree && row.LookAnimalID == NoTarget))
        {
            ChooseTarget(row.LookAnimalID, show);
            if (show.lookTarget is null && !isFree)
            {
                Log.Warn($"camera move {row.ID} is left out: the first round has no target to look at");
                return null;
            }
        }
        if (Resources.Load<Template>(row.assetPath)?.Instantiate() is not { } made)
            return null;
        if (made.Get<CameraAnimationModeBase>() is not { } mode)
        {
            Log.Error($"'{row.assetPath}' is no camera move");
            made.DestroyNow();
            return null;
        }
        SceneObject rig = shooter.Object;
        SceneObject? subject = show.lookTarget?.targetCtrl is { } zones ? zones.Object : null, eye = showCamera.Object.Parent;
        (mode.showCamera, mode.lookTarget, mode.updateTarget, mode.localUpdateTargetRotate) = (showCamera, subject, rig, show.resetRotation);
        switch (mode)
        {
            case CameraAnimationMode6 back:
                back.localStartPos = subject ? subject.ToLocal(showCamera.Object.Position + showCamera.Object.Forward * Vector3.Distance(showCamera.Object.Position, subject.Position)) : Vector3.Zero;
                back.localEndPos = subject && Beside(show.lookTarget, eye) is { } beside ? subject.ToLocal(beside) : Vector3.Zero;
                (back.endTrans, back.localUpdateTargetRotate) = (eye, Facing(show.lookTarget, eye) ?? show.resetRotation);
                break;
            case CameraAnimationMode3 drawn:
                Vector3? goal = eye ? FirstLook.From(eye, Math.Min(Aside, MostAside)) : null;
                (drawn.lockTarget, drawn.goal, drawn.localUpdateTargetRotate) =
                    (show.lookTarget?.transCenter ?? rig, goal, goal is { } place ? Angles.Look(place - eye!.Position) : show.resetRotation);
                if (eye && show.lookTarget is null)
                {
                    // His eye moves as he turns to where he will look.
                    Vector3 stands = rig.Position + Vector3.Transform(rig.ToLocal(eye.Position), drawn.localUpdateTargetRotate);
                    drawn.ahead = stands - rig.Position - Vector3.Transform(EyeOfTemplates, rig.Rotation);
                    drawn.goal += stands - eye.Position;
                }
                break;
            case CameraAnimationMode1 flight:
                flight.endPos = eye;
                break;
        }
        if (mode is CameraAnimationMode3 or CameraAnimationStages)
            Introduce(show.lookTarget);
        return mode;
    }

    /// <summary>Degrees beside the first target at which the view comes to rest: a shot is to be aimed, and pellets spread.</summary>
    private static float Aside => BattleDataSource.Instance.curPlayer?.weaponType.IsShotgun() == true ? 7 : 3;

    /// <summary>Where there are several all of them are to be in the picture.</summary>
    private const float MostAside = 4.5f;

    /// <summary>
    /// Degrees above an animal, and in a hunt below those that fly: nothing that passes runs into the sights. In a level also above those that run
    /// behind it, as far as the picture still holds it.
    /// </summary>
    private static float Above(TargetObject target, Vector3 eye)
    {
        bool isHunt = GlobalDataSource.Instance.gameType == GameType.Animal;
        if (target.normalBehavior is null or BirdNormalBehavior)
            return isHunt && target.normalBehavior ? -12 : 0;
        float own = Height(target), highest = own;
        if (!isHunt)
            foreach (TargetObject other in TargetManager.Instance?.GetRoundRealTargets(0) ?? [])
                highest = other.normalBehavior is null or BirdNormalBehavior ? highest : MathF.Max(highest, Height(other));
        return MathF.Min(highest - own, MostBehind) + OverBack;

        float Height(TargetObject each)
        {
            Vector3 way = each.Middle - eye;
            return MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()) * Angles.ToDegrees;
        }
    }

    private const float OverBack = 3, MostBehind = 4;

    /// <summary>Where the view comes to rest: the target is before the player, though not in his sights.</summary>
    private static Vector3? Beside(TargetObject? target, SceneObject? eye) => eye && target is not null
        ? eye.Position + Vector3.Transform(target.Middle - eye.Position, Angles.FromEuler(-Above(target, eye.Position), IsLeaving(target, eye) ? Aside / 2 : Aside, 0)) : null;

    /// <summary>It stands left of the sights, where the gun hides nothing: one that goes on to the left would soon be out of the picture.</summary>
    private static bool IsLeaving(TargetObject target, SceneObject eye) =>
        target.normalBehavior is { } animal && Vector3.Dot(animal.Object.Forward, Vector3.Cross(Vector3.UnitY, target.Middle - eye.Position)) < 0;

    /// <summary>The same for who cuts the show short.</summary>
    private static Quaternion? Facing(TargetObject? target, SceneObject? eye) => Beside(target, eye) is { } place ? Angles.Look(place - eye!.Position) : null;

    /// <summary>The target that the move names, else any of the first round; an earlier choice stays unless another one is named.</summary>
    private static void ChooseTarget(int wanted, OpeningOfAShow_Animal show)
    {
        if (wanted == 0 && show.lookTarget is not null)
            return;
        List<TargetObject> targets = TargetManager.Instance?.GetRoundRealTargetsOnlyPart(0) ?? [];
        if (targets.Count > 0)
            show.lookTarget = targets.Find(t => t.m_targetData.ID == wanted) ?? targets[World.Current.Dice.Range(0, targets.Count)];
    }

    private static void Introduce(TargetObject? target) => BattleDataSource.Instance.Name(target);
}
