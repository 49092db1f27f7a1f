using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Input;
using Windage.Engine.Physics;
using Windage.Engine.Rendering;
using Windage.Engine.Ui;

namespace Windage.Tests.Play;

/// <summary>Plays the game by touches alone, without a window and as fast as the machine can. It sees only what stands in the scene.</summary>
internal sealed class AutoPlayer(World world)
{
    private const int MostShots = 30;

    /// <summary>Pixels that the finger moves aside for each degree that the aim is off, and at most.</summary>
    private const float PixelsByDegree = 60, Farthest = 260;

    private static readonly Vector2 Thumb = new(320, 420);

    private readonly TouchState touches = world.Shared<TouchState>();

    private static Shooter Shooter => World.Current.Scenes.FindComponent<Shooter>() ?? throw new InvalidOperationException("nobody stands in a battle");
    private static BattlePlayerInfo Player => BattleDataSource.Instance.curPlayer!;
    private static IEnumerable<TargetObject> Alive => TargetManager.Instance!.GetRoundTargets(Player.curRound).Where(t => t.isRealTarget && !t.s_isDead && t.m_objShape.ActiveInTree);

    public bool Until(Func<bool> condition, float atMost = 30) => world.RunUntil(() =>
    {
        Resources.FinishLoads();
        AsyncTask.Instance.Finish();
        return condition();
    }, atMost);

    /// <summary>From the start of the program into the lobby.</summary>
    public void Start()
    {
        world.Scenes.Load(SceneName.SplashScene);
        See(() => world.Scenes.Find("LoadingPanel_EN(Clone)/Login") is not null, "the game never starts");
        world.Run(1);
        See(() => UiTouch.Tap("LoadingPanel_EN(Clone)/Login"), "the lobby can't be entered");
        See(() => IsInLobby, "the lobby never comes");
    }

    public static bool IsInLobby => GamePlayFSM.Instance.CurScene == SceneName.GameScene;

    /// <summary>Into a level, until the first touch counts.</summary>
    public void Enter(int level)
    {
        GlobalDataSource.Instance.EnterLevel(level);
        See(() => !EntryPanels.Pass() && world.Scenes.FindComponent<Shooter>() is { status: Shooter.Shoot_Status.Idle, VisionOk: true } && IsGunAtRest, $"level {level} never begins");
    }

    /// <summary>Shoots what is alive until the match is over.</summary>
    public void Win() => PlayOn(static () => Alive.OrderBy(t => t.getWorldPos().Z).Select(Body).FirstOrDefault());

    /// <summary>Shoots into the sky until the match is over.</summary>
    public void Lose() => PlayOn(() => Shooter.eyeCamera.Object.Position + new Vector3(20, 60, 200));

    private void PlayOn(Func<Vector3> aim)
    {
        for (int shots = 0; !ShootMediator.isMatch; shots++)
        {
            if (shots == MostShots)
                throw new TimeoutException($"no end after {shots} shots: score {Player.curScore}, left {string.Join(", ", Alive)}");
            Shoot(aim);
        }
    }

    /// <summary>Draws, aims, lets go, and watches the shot to its end.</summary>
    public void Shoot(Func<Vector3> aim)
    {
        Touch(Thumb, TouchPhase.Began);
        See(() => Steer(aim()) && Shooter.aimStatus == Shooter.Aiming_Status.Aim_End, "the aim never comes to rest", 20);
        int used = Player.curArrow;
        Touch(touches.All[0].Position, TouchPhase.Ended);
        See(() => ShootMediator.isMatch || Player.curArrow != used && Shooter.status == Shooter.Shoot_Status.Idle && IsGunAtRest, "the shot is never over", 30);
    }

    private static bool IsGunAtRest => Shooter.armCtrl!.shooterWeapon!.animatorState == FPSShooterWeapon.AnimatorState.Idle;

    /// <summary>Moves the finger towards where the aim should go; true once it is there.</summary>
    private bool Steer(Vector3 place)
    {
        Camera eye = Shooter.eyeCamera;
        Vector3 way = Angles.ToEuler(Angles.Look(Shooter.Object.FindDeep("cross_center")!.Position - eye.Object.Position));
        Vector3 wanted = Angles.ToEuler(Angles.Look(place - eye.Object.Position));
        Vector2 off = new(Angles.Signed(wanted.Y - way.Y), -Angles.Signed(wanted.X - way.X));
        Vector2 finger = off * PixelsByDegree;
        if (finger.Length() > Farthest)
            finger *= Farthest / finger.Length();
        touches.Feed(0, Thumb + finger, TouchPhase.Moved);
        return off.Length() < 0.12f;
    }

    private static Vector3 Body(TargetObject target)
    {
        Collider? body = target.targetCtrl ? target.targetCtrl.colliders.Find(static z => z.score == 1).collider : null;
        return body is null ? target.transCenter.Position : body.Object.Position;
    }

    private void Touch(Vector2 place, TouchPhase phase)
    {
        touches.Feed(0, place, phase);
        world.Step();
    }

    private void See(Func<bool> condition, string otherwise, float atMost = 60)
    {
        if (!Until(condition, atMost))
            throw new TimeoutException($"{otherwise} (scene '{world.Scenes.Active.Name}', {Describe()})");
    }

    private static string Describe() => World.Current.Scenes.FindComponent<Shooter>() is { } shooter
        ? $"{shooter.status}, {shooter.aimStatus}, gun {shooter.armCtrl?.shooterWeapon?.animatorState}, {Player.curArrow} of {Player.initedArrowCnt} shots, over {UiTouch.At(Thumb)?.PathFromRoot()} act {DragProcessor.IsActivated} watch {DragProcessor.IsWatchMode} end {DragProcessor.IsMatchEnded} drag {DragProcessor.is_dragging}" : "no battle";
}
