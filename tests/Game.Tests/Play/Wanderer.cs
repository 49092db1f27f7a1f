/*
 * Drives the whole game like a random player and throws when a rule is broken. Play does one
 * random deed, lets some frames go by and repeats; after each sixtieth deed FindTheWay walks home,
 * to the weapons and into the next level, and throws if a way takes too long. Every frame stepped
 * here goes through Pass, which then runs the price and state checks, so helpers that wait also
 * watch. A wanderer comes from Begin, which brings the game to its starting point. Print runs many
 * seeds, restarting each game from copies of its saved files.
 */
using Windage.DevTools;
using Windage.Engine.Input;
using Windage.Modes.Mates;
using Windage.Rewards;
using Windage.Ui.Menus.Entry;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Pause;

namespace Windage.Tests.Play;

/// <summary>
/// Somebody who presses whatever there is, at any moment and often twice, tries keys, pulls at the window, and now and then plays well.
/// Again and again he wants to go home and from there to the arsenal: whoever can't is stuck.
/// </summary>
internal sealed class Wanderer
{
    private const string Home = "GameRootNew2(Clone)/Settings/btnSetting", Lobby = "GameRootNew2(Clone)/bGView/Bottom/", Resume = "QuitRootPaneNew(Clone)/ShootQuit/Dialog/Card/btnClose", Arsenal = "Arsenal upgrade";
    /// <summary>
    /// A Play of fewer than 60 deeds never looks for the way; Print splits its deeds among the
    /// lives, so 300 deeds make 100 in each and at most one search per life.
    /// </summary>
    private const int Lives = 3, DeedsBetweenChecks = 60, MostRemembered = 16;

    /// <summary>Seconds for which the arsenal may stand empty, and for which any way may last.</summary>
    private const float LongestEmpty = 3, LongestWay = 60, LongestBattle = 400;

    private static readonly UITag[] ShopPages = [UITag.WeaponMainUIPanel, UITag.WeaponChooseUIPanel, UITag.WeaponUpgradeUIPanel, UITag.WeaponEquipPop],
        BattlePanels = [UITag.BattleNormal, UITag.BattleTimer, UITag.AnimalMainBattle];

    /// <summary>What leads back from a screen, wherever it has such a button.</summary>
    private static readonly string[] Back =
        ["Beside", "btnCancel", "btnHome", "Close", "Back", "CloseBtn", "btn_Close", "btnClose", "btn_later", "BackBtn", "btn_Home", "Yellow_Btn", "CLAIM", "Map", "Play"];

    private readonly World world;
    private readonly Random chance;
    private readonly Marksman hand;
    private readonly TouchState touches;
    private readonly KeyState keys;
    private readonly PriceWatch prices = new();
    private readonly Queue<string> last = [];
    private readonly List<Control> controls = [];
    /// <summary>
    /// While set, Pass leaves loads and tasks to finish in their own time.
    /// </summary>
    private bool isSlow;
    private float emptyStage;
    private QuitView? dialog;
    private QuitView.QuitStatus dialogBefore;

    public Wanderer(World world, int seed)
    {
        (this.world, chance) = (world, new Random(seed));
        (touches, keys) = (world.Shared<TouchState>(), world.Shared<KeyState>());
        SceneObject body = new("Wanderer");
        // Has to outlive scene changes, because the same marksman plays in each battle; he is off
        // except where a deed or Hunt lets him shoot.
        body.SurviveLoads();
        hand = body.Add<Marksman>();
        hand.Enabled = false;
    }

    /// <summary>How often he was in which scene.</summary>
    public Dictionary<string, int> Scenes { get; } = [];

    private static bool IsOpen(UITag panel) => UIBaseController.Instance?.IsOpen(panel) == true;
    private static bool IsInBattle => SceneName.isShootingScene(GamePlayFSM.Instance.CurScene);

    public void Play(int deeds)
    {
        try
        {
            for (int i = 1; i <= deeds; i++)
            {
                isSlow = chance.Next(6) == 0;
                Do();
                // Two draws multiplied make short pauses far more common than long ones: 0.5 and
                // 0.5 give 0.75 seconds, or 45 frames, and 3 seconds is the limit.
                Pass(chance.NextSingle() * chance.NextSingle() * 3);
                Scenes[world.Scenes.Active.Name] = Scenes.GetValueOrDefault(world.Scenes.Active.Name) + 1;
                // The search has time limits, so it runs with loads finished before each frame.
                isSlow = false;
                if (i % DeedsBetweenChecks == 0 && Global.hasStartup)
                    FindTheWay();
            }
        }
        catch (Exception e)
        {
            // Any exception becomes this one type, which Print catches, with the latest deeds in
            // its message and the cause kept inside.
            throw new InvalidOperationException($"{e.Message} after {string.Join(", ", last)}", e);
        }
    }

    // ---- what he does

    private void Do()
    {
        // The number is a percentage: Escape takes 0 to 7, any key 8 to 10, and so on. From 28 to
        // 33 he goes to the range only from home; elsewhere the guard fails and these numbers fall
        // to the default, a tap.
        switch (chance.Next(100))
        {
            case < 8:
                Hit(Key.Escape);
                break;
            case < 11:
                Hit((Key)chance.Next(1, (int)Key.Control + 1));
                break;
            case < 14:
                Screen.Resize(chance.Next(240, 1600), chance.Next(426, 1400));
                Note($"window {Screen.Width}x{Screen.Height}");
                break;
            case < 16:
                touches.CancelAll();
                world.IsPaused = true;
                world.IsPaused = false;
                Note("minimised");
                break;
            case < 24:
                Drag();
                break;
            case < 28:
                Note("plays well");
                hand.Enabled = true;
                Pass(chance.Next(5, 60));
                hand.Enabled = false;
                touches.CancelAll();
                break;
            case < 34 when IsHome():
                Note("to the practice range");
                world.Scenes.FindComponent<GameView>()!.Leave();
                CsGameView.Open().ShowMainPanel();
                break;
            default:
                Control? one = Tap(Any());
                if (chance.Next(3) == 0)
                {
                    // One time in three a second tap follows within five frames, on the same
                    // control or another, so it can land on a screen that is already closing.
                    Pass(chance.Next(6) / 60f);
                    Tap(chance.Next(2) == 0 ? one : Any());
                }
                break;
        }
    }

    private void Hit(Key key)
    {
        Note($"{key}");
        keys.Feed(key, down: true);
        // Pass lasts one frame at the least, so the key is down for one or two frames and the game
        // can see it.
        Pass(chance.Next(3) / 60f);
        keys.Feed(key, down: false);
    }

    private void Drag()
    {
        // One drag in three ends where it began: a finger that stays put for up to 89 frames.
        Vector2 from = Anywhere(), to = chance.Next(3) == 0 ? from : Anywhere();
        Note($"drag from {from:0} to {to:0}");
        touches.Feed(0, from, TouchPhase.Began);
        for (int i = 1, steps = chance.Next(1, 90); i <= steps; i++)
        {
            touches.Feed(0, Vector2.Lerp(from, to, (float)i / steps), TouchPhase.Moved);
            Pass(1 / 60f);
        }
        touches.Feed(0, to, TouchPhase.Ended);

        Vector2 Anywhere() => new(chance.NextSingle() * Screen.Width, chance.NextSingle() * Screen.Height);
    }

    private Control? Tap(Control? one)
    {
        if (!one || UiTouch.Reach(one.Object) is not { } place)
            return one;
        Note(one.Object.PathFromRoot().Replace("(Clone)", ""));
        touches.Feed(0, place, TouchPhase.Began);
        Pass(chance.Next(4) / 60f);
        touches.Feed(0, place, TouchPhase.Ended);
        return one;
    }

    /// <summary>One of those that a finger can reach.</summary>
    private Control? Any()
    {
        // Draws at random and throws out what no finger reaches, until one fits or none is left;
        // so each reachable control is equally likely, and the rest needn't be tested.
        for (FindControls(); controls.Count > 0;)
        {
            int at = chance.Next(controls.Count);
            if (UiTouch.Reach(controls[at].Object) is not null)
                return controls[at];
            controls.RemoveAt(at);
        }
        return null;
    }

    /// <summary>All that can be pressed, but for the button that ends the game: it would end the test.</summary>
    private void FindControls()
    {
        controls.Clear();
        foreach (LoadedScene scene in world.Scenes.Loaded.Append(world.Scenes.Survivors))
            foreach (SceneObject root in scene.Roots)
                root.GetAllInChildren(controls);
        // The name alone isn't enough: a btnQuit stays in the list unless the object three levels
        // up is GameQuit.
        controls.RemoveAll(static c => !c.CanBePressed || c.Name == "btnQuit" && c.Object.Parent!.Parent!.Parent!.Name == "GameQuit");
    }

    private void Note(string deed)
    {
        last.Enqueue(deed);
        if (last.Count > MostRemembered)
            last.Dequeue();
    }

    // ---- what must hold meanwhile

    private void Pass(float seconds)
    {
        // Sixty frames to the second, cut down to a whole number but never below one: 0.5 gives 30
        // frames, 0 gives 1.
        for (int left = Math.Max((int)(seconds * 60), 1); left > 0; left--)
        {
            // Now and then files take their time.
            if (!isSlow)
            {
                Resources.FinishLoads();
                AsyncTask.Instance.Finish();
            }
            world.Step();
            // Right after the step, because PriceWatch compares what is saved at the end of a
            // frame with what was there before.
            prices.Check();
            Check();
        }
    }

    private void Check()
    {
        bool isEmpty = world.Scenes.Loaded.Any(static s => s.Name == Arsenal) && !ShopPages.Any(IsOpen);
        // Adds up time only while the arsenal is loaded with no page open, and any better frame
        // sets it back to 0; so a change of pages may take up to 3 seconds.
        emptyStage = isEmpty ? emptyStage + Clock.TickLength : 0;
        if (emptyStage > LongestEmpty)
            throw new InvalidOperationException("the arsenal stands empty");
        dialog ??= world.Scenes.FindComponent<QuitView>();
        QuitView.QuitStatus status = dialog?.Status ?? default;
        // Only the first frame of opening counts: an advert that comes over a dialog already open
        // is no breach. That is why the status is remembered further down, after this comparison.
        if (status == QuitView.QuitStatus.FadeIn_Begin && status != dialogBefore && world.Scenes.FindComponent<AdCard>() is not null)
            throw new InvalidOperationException("a dialog opened behind an advert");
        dialogBefore = status;
        // Each place has its own card: in battle GameQuit must not be visible, elsewhere ShootQuit
        // must not.
        if (dialog is not null && (IsInBattle ? dialog.GameQuit : dialog.ShootQuit) is { Object.ActiveInTree: true } wrong)
            throw new InvalidOperationException($"{wrong.Name} is shown in {GamePlayFSM.Instance.CurScene}");
        if (Player.instance.dollars < 0 || Player.instance.diamonds < 0)
            throw new InvalidOperationException("the purse is below nothing");
    }

    // ---- the ways that must always be open

    private void FindTheWay()
    {
        Note("wants to go on");
        // Half of the time a running battle is played to its end; otherwise he must get home out
        // of the middle of it.
        if (BattlePanels.Any(IsOpen) && chance.Next(2) == 0)
            Hunt(static () => ShootMediator.isMatch || !IsInBattle, "the end of the battle");
        See(IsHome, "the way home", () => Tab(UIBtnType.BtnTargetPractice));
        Pass(3);
        if (IsInBattle)
            throw new InvalidOperationException("who has come home is taken away again");
        if (world.Scenes.FindComponent<GameBGView>() is { } bar && bar.dollarTxt.Text != Global.CurrencyScaleConversion(Player.instance.dollars))
            throw new InvalidOperationException($"the lobby shows {bar.dollarTxt.Text} gold of {Player.instance.dollars}");
        // Lobbies with and without tabs open the weapons differently: without them by a button to
        // the arsenal's main panel, with them by a tab to a prize page.
        if (world.Scenes.FindComponent<LobbyTabs>() is null)
            See(static () => IsOpen(UITag.WeaponMainUIPanel), "the arsenal", () => world.Scenes.Find(Lobby + "Weapon"));
        else
            See(() => world.Scenes.FindComponent<PrizePage>() is not null, "the weapons", () => Tab(UIBtnType.BtnWeapon));
        See(IsHome, "the way back from the weapons", () => Tab(UIBtnType.BtnTargetPractice));
        if (!Reachable(Lobby + "Hunt"))
            return;
        See(() => IsInBattle, "the next level", WayIn);
        // Some ask for a better weapon first.
        Hunt(() => IsOpen(UITag.GragdeTip) || world.Scenes.FindComponent<Shooter>() is var shooter && (shooter is { status: Shooter.Shoot_Status.Aiming } || Marksman.IsReady(shooter)), "the next shot");
        Note("has found everything");
        foreach (WeaponDefine weapon in DataManager.Instance.csvData.Weapon)
            if (!Player.instance.IsWeaponOwn(weapon.id) && weapon.muzzleProperties.Concat(weapon.triggerProperties).Concat(weapon.scopeProperties)
                .Concat(weapon.magazineProperties).Any(part => Player.instance.GetAttributeUpdateInfo(weapon.id, part) > 0))
                throw new InvalidOperationException($"parts were bought for weapon {weapon.id}, which nobody owns");
    }

    /// <summary>Plays as well as he can, once no dialog holds the battle.</summary>
    private void Hunt(Func<bool> there, string what)
    {
        See(() => dialog is not { Status: QuitView.QuitStatus.FadeIn_Begin or QuitView.QuitStatus.FadeIn_End }, "the way out of the pause", () => world.Scenes.Find(Resume));
        hand.Enabled = true;
        // Time is counted in tenths of a second; a tap on the skill card takes frames of its own
        // that aren't counted, so the real wait can be a little longer than 400 seconds.
        for (float waited = 0; !there(); waited += 0.1f)
        {
            if (waited > LongestBattle)
                throw new InvalidOperationException($"{what} never comes ({Describe()})");
            if (world.Scenes.FindComponent<MateSkillContrl>() is { mTransPoint.Active: true } card)
                Tap(card.Close);
            Pass(0.1f);
        }
        hand.Enabled = false;
        touches.CancelAll();
    }

    private string Describe()
    {
        FindControls();
        Shooter? shooter = world.Scenes.FindComponent<Shooter>();
        return $"{GamePlayFSM.Instance.CurScene}, {shooter?.status}, {shooter?.aimStatus}, gun {shooter?.armCtrl?.shooterWeapon?.animatorState}, "
            + $"to press: {string.Join(", ", controls.Where(static c => UiTouch.Reach(c.Object) is not null).Select(static c => c.Object.PathFromRoot()))}";
    }

    private bool IsHome() => Reachable(Home);

    /// <summary>Some players have cards before their levels.</summary>
    private SceneObject? WayIn() => world.Scenes.FindComponent<LeveLEnterInfo_Pop>()?.m_enterButton.Object
        ?? world.Scenes.FindComponent<EnterViewPanel>()?.btnPlay.Object ?? world.Scenes.Find(Lobby + "Hunt");

    /// <summary>None where the lobby does without.</summary>
    private SceneObject? Tab(UIBtnType type) => world.Scenes.FindComponent<LobbyTabs>()?.Bar.Object.Child(1 + (int)type);

    private bool Reachable(string path) => world.Scenes.Find(path) is { } thing && UiTouch.Reach(thing) is not null;

    /// <summary>
    /// Goes by the order of the names, not of the screen: Play, last in Back, is chosen only if no
    /// other is in reach. Looks in controls, which FindControls must have filled just before.
    /// </summary>
    private Control? WayBack() =>
        Back.Select(name => controls.Find(c => c.Name == name && UiTouch.Reach(c.Object) is not null)).FirstOrDefault(static c => c is not null);

    /// <summary>Goes on pressing what leads there, as a patient player would.</summary>
    private void See(Func<bool> there, string what, Func<SceneObject?>? button = null)
    {
        // Looks before it presses, so nothing is touched if he is there already. Gives up once
        // more than 60 seconds have been counted at half a second a round, which leaves 121
        // rounds.
        for (float waited = 0; !there(); waited += 0.5f)
        {
            if (waited > LongestWay)
                throw new InvalidOperationException($"{what} is nowhere ({Describe()})");
            FindControls();
            // Asked for again in each round, as the button may come and go. In reach, it is
            // tapped; covered, a way back is tried first; with neither button nor way back,
            // Escape. A button that is covered with no way back is just waited for.
            SceneObject? wanted = button?.Invoke();
            // What has come over it by itself is closed first.
            if (wanted is not null && (UiTouch.Reach(wanted) is not null || WayBack() is null))
                Tap(wanted.Get<Control>());
            else if (WayBack() is { } back)
                Tap(back);
            else if (wanted is null)
                Hit(Key.Escape);
            Pass(0.5f);
        }
    }

    /// <summary>Many of them, one after another; tells what each ran into. Each game is killed a few times, and goes on with all that it had.</summary>
    public static int Print(int from, int upTo, int deeds, string group)
    {
        int stuck = 0;
        for (int seed = from; seed <= upTo; seed++)
        {
            List<string> folders = [Directory.CreateTempSubdirectory("windage-wander-").FullName];
            try
            {
                (int, int) had = default;
                for (int life = 0; life < Lives; life++)
                {
                    using World world = new(seed + life * 1000) { ThrowFaults = true };
                    AppFolders.Data = folders[^1];
                    PreferenceStore.Open(Path.Combine(folders[^1], "preferences"));
                    Wanderer one = Begin(world, seed + life * 1000, group, isNew: life == 0);
                    // Only from the second life on is there something to compare. Begin leaves the
                    // purse alone for a game that goes on, so what was saved must give the same
                    // wealth again.
                    if (life > 0 && PriceWatch.Wealth != had)
                        throw new InvalidOperationException($"had {had} when the game was killed, and {PriceWatch.Wealth} after it");
                    one.Play(deeds / Lives);
                    had = PriceWatch.Wealth;
                    // What the old game would still write doesn't reach the new one.
                    string next = Directory.CreateTempSubdirectory("windage-wander-").FullName;
                    foreach (string file in Directory.GetFiles(folders[^1]))
                        File.Copy(file, Path.Combine(next, Path.GetFileName(file)));
                    folders.Add(next);
                }
            }
            catch (InvalidOperationException e)
            {
                stuck++;
                Console.WriteLine($"{seed}: {e.Message}\n{e.InnerException?.InnerException?.StackTrace ?? e.InnerException?.StackTrace}\n");
            }
            finally
            {
                folders.ForEach(static folder => Directory.Delete(folder, recursive: true));
            }
        }
        Console.WriteLine($"{stuck} of {upTo - from + 1} stuck");
        return stuck == 0 ? 0 : 1;
    }

    /// <summary>One who is new to the game, or who has come some way in it.</summary>
    /// <param name="isNew">Else he goes on where he was.</param>
    public static Wanderer Begin(World world, int seed, string group = "", bool isNew = true)
    {
        ContrastTest.Wanted.Value = group;
        Wanderer made = new(world, seed);
        world.Scenes.Load(SceneName.SplashScene);
        // Each third seed starts untouched at the splash scene, so his first deeds can fall into
        // startup.
        if (isNew && seed % 3 == 0)
            return made;
        made.Until(static () => Global.hasStartup);
        if (!isNew)
            return made;
        Player.instance.OnFirstLogin();
        // Figures follow from the seed, so a run can be repeated: seed 2 has 1954 gold, 62
        // diamonds and 14 levels won.
        Player.instance.SetDollars(seed * 977 % 90_000, "test");
        Player.instance.SetDiamonds(seed * 31 % 400);
        int won = seed * 7 % (group.Length > 0 ? 90 : 30);
        (PlayerProxy.Instance.maxlevel, PlayerProxy.Instance.maxlevelAnimal) = (won, DataManager.Instance.csvData.GetLevelLinkByID(Math.Max(won, 1))!.AnimalLevelID);
        PlayerProxy.Instance.asyncSave();
        return made;
    }

    private void Until(Func<bool> condition)
    {
        while (!condition())
            Pass(0.1f);
    }
}
