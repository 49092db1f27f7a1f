/*
 * Plays a seeded random walk over the lobby's screens and keeps two sets of books for it, both
 * keyed by the reason of a payment. What the game really books comes in through the GoldChanged
 * event; what it owes comes from the screens' own reports, from cards on show and from adverts
 * that the test answers itself. Walk sets up the profile first, then hooks in reports, adverts and
 * event, then alternates one deed with some frames. At the end the two must agree for each reason
 * that was owed.
 */
using Windage.Engine.Input;
using Windage.Rewards;
using Windage.Rewards.Lottery;
using Windage.Rewards.Offers;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Map;

namespace Windage.Tests.Play;

/// <summary>
/// Somebody presses whatever there is on the screens where gold is won and paid, often twice, leaves them at any moment, and watches some adverts
/// to their end. Then his purse holds what he was shown, less what things cost.
/// </summary>
public sealed class PurseTests : GameTest
{
    private const int Level = 16;

    /// <summary>
    /// Booked is what the game changed, due what it announced; spending is negative in both. A
    /// reason without an entry counts as 0.
    /// </summary>
    private readonly Dictionary<string, int> booked = [], due = [];
    private readonly HashSet<WonPrizes> seen = [];
    private readonly Adverts ads = new();
    private readonly Ledger ledger;
    private readonly List<Control> controls = [];

    public PurseTests() => ledger = new Ledger(this);

    /// <summary>
    /// Claims to be ready at once and shows nothing: the callback is kept until a later deed calls
    /// it with watched or not, or the game cancels.
    /// </summary>
    private sealed class Adverts : IAds
    {
        public Action<bool>? Waiting;
        public string? Told;
        public bool IsInitialized => true;
        public bool IsInterstitialLoaded => true;
        public bool isOverNoAdLevel => true;
        public void LoadAndShowRewardedAd(Action<bool> rewardCallback, float timeout) => Waiting = rewardCallback;
        public void CancelRewardedAdLoadAndPlay() => Waiting = null;
        /// <summary>
        /// Only an advert seen to its end leaves its type here; Do reads it right after the
        /// callback, to learn which reward is due.
        /// </summary>
        public void LogRewardedAd(string tag, string type, bool watched) => Told = watched ? type : null;
    }

    /// <summary>What the screens say that they do.</summary>
    private sealed class Ledger(PurseTests test) : IRewardReports
    {
        public void OnClickFreeGold(int used) => test.Owe("pass challenge level gold", Base);
        public void OnClickAdGold(int used) => test.Owe("pass challenge level gold", Base * AdGetGoldPanel.ADMultiple);
        public void OnLottery(bool isThree) => test.Owe("lottery ad gold", isThree ? -LotteryPanelContrl.lottery3Gold : -LotteryPanelContrl.lottery10Gold);
        public void TaskGetReward(int task, int type, int level) => test.Owe("TaskRewardEvent", DataManager.Instance.csvData.Task.Get(task)!.TaskReward);
        private static int Base => (int)UIManager.GetLuckyDrawDollars();
    }

    private void Owe(string reason, int gold) => due[reason] = due.GetValueOrDefault(reason) + gold;

    [Fact]
    public void AfterAShortWalkThePurseIsRight() => Walk(seed: 1, deeds: 120);

    [Fact]
    [Trait("Category", "Slow")]
    public void AndAfterALongOne() => Walk(seed: 3, deeds: 3000);

    private void Walk(int seed, int deeds)
    {
        Random chance = new(seed);
        ContrastTest.Wanted.Value = "everything";
        World.Scenes.Load(SceneName.SplashScene);
        Assert.True(Until(static () => Global.hasStartup));
        BeginWithSixteenLevels();
        RewardLinks.Instance.Reports = ledger;
        StateLinks.Instance.Ads = ads;
        // Hooked up after the opening gold has been set, so that these 60,000 aren't booked.
        ProfileLinks.Current.GoldChanged += (change, reason, _) => booked[reason] = booked.GetValueOrDefault(reason) + change;
        World.Scenes.Load(SceneName.GameScene);
        Until(() => World.Scenes.FindComponent<GameView>() is not null);
        List<string> way = [];
        for (int i = 0; i < deeds; i++)
        {
            way.Add(Do(chance));
            // Half of the pauses last 1 to 5 frames, the others 1 to 120: steps counts down to 0
            // inclusive, so a draw of 0 still gives one frame.
            for (int steps = chance.Next(chance.Next(2) == 0 ? 5 : 120); steps >= 0; steps--)
            {
                Resources.FinishLoads();
                World.Step();
                // Looked at after every frame, since the next one may take the cards away.
                NoteCards();
            }
        }
        // Settles what still waits as temporary coins, under the reason the ledger uses for
        // challenge gold; compared before that, it would be due but not booked.
        UIManager.HandleTempCurrency("pass challenge level gold");
        foreach (string reason in due.Keys)
            Assert.True(due[reason] == booked.GetValueOrDefault(reason), $"'{reason}': {booked.GetValueOrDefault(reason)} instead of {due[reason]} after {string.Join(", ", way.TakeLast(30))}");
    }

    private static void BeginWithSixteenLevels()
    {
        PlayerProxy profile = PlayerProxy.Instance;
        for (int level = 1; level <= Level; level++)
        {
            profile.create(1, 1, 1, 1, level, profile.curHand, GameMode.Play, BattleType.TargetPractice);
            profile.shootParam = new PlayerShootParam { winLose = WinOrLose.Win, phase = ShootPhase.Gold };
            profile.Save();
        }
        Player.instance.OnFirstLogin();
        Player.instance.SetDollars(60_000, "test");
        // No box of theirs is to mix with the gold of the adverts.
        foreach (TaskAwardDefine box in DataManager.Instance.csvData.TaskAward)
            Player.instance.UpdateTaskAwardState(box.ID, 1);
    }

    /// <summary>Gold on cards is owed as soon as they are there.</summary>
    private void NoteCards()
    {
        // A panel stands for many frames, but Add is true just once for its prizes, so they are
        // owed once.
        foreach (CardsPanel panel in World.Scenes.FindComponents<CardsPanel>())
            if (panel.Won is { } won && seen.Add(won))
                Owe("buy lottery reward", GoldOn(won));
    }

    private static int GoldOn(WonPrizes won) => won.Cards.Where(static card => card.Prize.Type == RewardItemType.Dollars).Sum(static card => card.Prize.Count);

    private string Do(Random chance)
    {
        // An open advert is answered two times in three; otherwise he goes on pressing while it
        // waits.
        if (ads.Waiting is { } advert && chance.Next(3) > 0)
        {
            bool watched = chance.Next(3) > 0;
            // Taken before the callback, which may close this panel. NoteCards owed these cards
            // when they appeared; an advert seen to its end owes their gold a second time.
            WonPrizes? doubled = World.Scenes.FindComponent<UIGetLotteryReward>()?.Won;
            advert(watched);
            if (ads.Told == "Lottry3AD" && doubled is not null)
                Owe("buy lottery reward", GoldOn(doubled));
            else if (ads.Told == "AD_2_WEAPON")
                Owe("ad reward", UIManager.AdRewardDollars);
            (ads.Waiting, ads.Told) = (null, null);
            return $"advert {watched}";
        }
        if (chance.Next(8) == 0)
        {
            KeyState keys = World.Shared<KeyState>();
            keys.Feed(Key.Escape, down: true);
            World.Step();
            keys.Feed(Key.Escape, down: false);
            return "Escape";
        }
        controls.Clear();
        foreach (LoadedScene scene in World.Scenes.Loaded.Append(World.Scenes.Survivors))
            foreach (SceneObject root in scene.Roots)
                root.GetAllInChildren(controls);
        controls.RemoveAll(static c => !c.CanBePressed || c is ScrollView || LeadsAway(c) || UiTouch.Reach(c.Object) is null);
        if (controls.Count == 0)
            return "nothing to press";
        Control one = controls[chance.Next(controls.Count)];
        Vector2 place = UiTouch.Reach(one.Object)!.Value;
        string name = one.Object.PathFromRoot().Replace("(Clone)", "");
        // One or two taps on the same spot, whatever lies there by the second.
        for (int taps = chance.Next(1, 3); taps > 0; taps--)
            UiTouch.Tap(place);
        return name;
    }

    /// <summary>Into battles, the arsenal and out of the game.</summary>
    private static bool LeadsAway(Control control) =>
        control.Name is "Hunt" or "btnPlay" or "btnQuit" or "BtnEvaluate" or "mBtnTaskEnter" || control.Object.GetInParents<ChallengeItem>() is not null || control.Object.GetInParents<LobbyTabs>() is not null;
}
