using Windage.DevTools;
using Windage.Ui.Hud.Pieces;

namespace Windage.Tests.Play;

/// <summary>Plays the game by touches alone, without a window and as fast as the machine can.</summary>
internal sealed class AutoPlayer
{
    private const int MostSeconds = 300;

    private readonly World world;
    private readonly Marksman hand;

    public AutoPlayer(World world)
    {
        this.world = world;
        SceneObject body = new("Marksman");
        body.SurviveLoads();
        hand = body.Add<Marksman>();
        hand.Enabled = false;
    }

    public int Shots => hand.Shots;

    /// <summary>After so many in one battle he gives up.</summary>
    public int MostShots { get; set; } = 30;

    /// <summary>Otherwise he presses and lets go wherever the aim rests.</summary>
    public bool Moves { get => hand.Moves; set => hand.Moves = value; }
    /// <summary>Seconds that he looks about before each shot.</summary>
    public float Patience { get => hand.Patience; set => hand.Patience = value; }
    public static bool IsInLobby => GamePlayFSM.Instance.CurScene == SceneName.GameScene;
    public static BattlePlayerInfo Player => BattleDataSource.Instance.curPlayer!;
    private Shooter? Shooter => world.Scenes.FindComponent<Shooter>();

    public bool Until(Func<bool> condition, float atMost = 30) => world.RunUntil(() =>
    {
        Resources.FinishLoads();
        AsyncTask.Instance.Finish();
        return condition();
    }, atMost);

    /// <summary>From the start of the program into the lobby, as one who has played before.</summary>
    public void Start()
    {
        world.Scenes.Load(SceneName.SplashScene);
        See(static () => Global.hasStartup, "the game never starts");
        Windage.Profile.Player.instance.OnFirstLogin();
        Press("LoadingPanel_EN(Clone)/Login");
        See(() => IsInLobby, "the lobby never comes");
    }

    /// <summary>Taps it as soon as it is there and can be hit.</summary>
    public void Press(string path) => See(() => UiTouch.Tap(path), $"'{path}' can't be pressed");

    public void Press(SceneObject thing) => See(() => UiTouch.Tap(thing), $"'{thing.Name}' can't be pressed");

    /// <summary>Into a level, until a touch counts.</summary>
    public void Enter(int level) => Enter(level, Marksman.IsReady);

    /// <summary>The same with level items.</summary>
    public void Enter(int level, List<int> items)
    {
        GlobalDataSource.Instance.EnterLevel(level, BattleType.TargetPractice, items);
        Await(level, Marksman.IsReady);
    }

    /// <summary>Into a level, and on until the shooter has come so far.</summary>
    public void Enter(int level, Func<Shooter, bool> until)
    {
        GlobalDataSource.Instance.EnterLevel(level);
        Await(level, until);
    }

    /// <summary>The same for a level that is on its way.</summary>
    public void Await(int level, Func<Shooter, bool> until)
    {
        hand.Aim = Marksman.Next;
        hand.Enabled = true;
        See(() => Global.currLevel == level && Shooter is { } shooter && until(shooter), $"level {level} never comes so far");
        hand.Enabled = false;
    }

    /// <summary>Holds the battle as the pause dialog does, and lets it go on.</summary>
    public void Pause(bool isPause) => world.Scenes.FindComponent<PauseCtrl>()!.HoldAll(isPause);

    /// <summary>Out of the battle, into the lobby.</summary>
    public void Quit()
    {
        BattleDataSource.Instance.SwitchScene(SceneName.GameScene);
        BackInTheLobby();
    }

    public void WatchAdvert()
    {
        AdCard? Card() => world.Scenes.Survivors.Roots.Select(static root => root.Get<AdCard>()).FirstOrDefault(static card => card is not null);
        See(() => Card() is { Close.CanBePressed: true }, "no advert comes to its end");
        See(() => UiTouch.Tap(Card()!.Close.Object), "the advert can't be closed");
    }

    public void BackInTheLobby() => See(static () => IsInLobby, "the lobby never comes back");

    /// <summary>Shoots what is alive until the match is over.</summary>
    public void Win() => PlayToTheEnd(Marksman.Next);

    /// <summary>Shoots into the sky until the match is over.</summary>
    public void Lose() => PlayToTheEnd(Marksman.Sky);

    /// <summary>Until the match is over; false for a player who gives up, since nothing he does ends it.</summary>
    /// <param name="adverts">So many he watches for more bullets while he has won nothing; else he lets the offer go.</param>
    public bool Play(Func<Shooter, Vector3?> aim, int adverts = 0)
    {
        hand.Aim = aim;
        int before = hand.Shots;
        for (; ; adverts--)
        {
            hand.Enabled = true;
            ResurrectionPanel? offer = null;
            Until(() => ShootMediator.isMatch || hand.Shots - before > MostShots || adverts > 0 && (offer = SecondChance()) is not null, MostSeconds);
            hand.Enabled = false;
            if (offer is null)
                break;
            Press(offer.playAD.Object);
            WatchAdvert();
        }
        return ShootMediator.isMatch;
    }

    private ResurrectionPanel? SecondChance() =>
        world.Scenes.FindComponent<ResurrectionPanel>() is { Object.ActiveInTree: true } offer && Player.curScore < BattleDataSource.Instance.starScoreArray[0] ? offer : null;

    private void PlayToTheEnd(Func<Shooter, Vector3?> aim)
    {
        if (!Play(aim))
            throw new TimeoutException($"the match never ends ({Describe()})");
    }

    public void See(Func<bool> condition, string otherwise, float atMost = 60)
    {
        if (!Until(condition, atMost))
            throw new TimeoutException($"{otherwise} (scene '{world.Scenes.Active.Name}', {Describe()})");
    }

    private string Describe() => Shooter is { } shooter
        ? $"{shooter.status}, {shooter.aimStatus}, gun {shooter.armCtrl?.shooterWeapon?.animatorState}, {Player.curArrow} of {Player.initedArrowCnt} shots used, score {Player.curScore}" : "no battle";
}
