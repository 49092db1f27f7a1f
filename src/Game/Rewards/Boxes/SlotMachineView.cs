/*
 * Runs the slot machine from filling its slots to handing over what was won. InitStatus draws the
 * prizes and fixes in a queue where the light will stop, so the spins only act out a result that
 * is already settled. PlayMachine starts a series, after which Spin and Stop call each other
 * through tweens until three stops are done and TipOfReward shows the cards. BtnStatus holds what
 * may be done next: a series for keys leads to the offer of an advert, and one for an advert leads
 * to the end. Escape cuts a running series short by the same steps.
 */
using Windage.Rewards.Tasks;
using Windage.Ui.Hud;
using Windage.Ui.Menus.Pause;
using Windage.Ui.Widgets;

namespace Windage.Rewards.Boxes;

/// <summary>A light runs round the slots and stops three times: for three keys, and once more for an advert.</summary>
public sealed class SlotMachineView : Component, IAnswersEscape
{
    public enum LotteryType { None, Key, Ad, Over }

    /// <summary>So many start it.</summary>
    public const int Keys = 3;

    private const int MaxPlayCount = 3, PieceSlots = 5, MostItems = 3, Rounds = 2;
    private const float SpinTime = 2.5f, Pause = 0.7f, KeyTime = 0.5f, KeyPause = 0.2f;

    /// <summary>The part of a spin in which the light gets going.</summary>
    private const float Starts = 0.25f;

    /// <summary>
    /// Both count lists are as long as rewardRange, since PrizeDraw limits its index by the counts
    /// and uses it for the range too.
    /// </summary>
    private static readonly int[] rewardRange = [1, 2, 3, 4, 8], rewardCount = [3, 2, 2, 1, 1], rewardCountWithoutMates = [5, 5, 4, 3, 3];

    /// <summary>
    /// Slots still to be stopped at, each different, so that no slot is won twice over both series.
    /// </summary>
    private readonly Queue<int> targets = [];
    private List<SlotMachineItem> slots = [];
    /// <summary>
    /// CurrId is kept between series, so the light sets off from where it last stopped; PlayCount
    /// starts anew with each.
    /// </summary>
    private int CurrId, PlayCount;
    /// <summary>
    /// Null while no series runs, which is how Escape tells whether to finish or to close.
    /// </summary>
    private Tween? spin;
    private WonPrizes? won;

    [Child("Machine/Items")] public SceneObject Items { get; set; } = null!;
    [Child("Machine/BtnDraw")] public Button BtnDraw { get; set; } = null!;
    [Child("Machine/BtnAd")] public RewardedAdButton BtnAd { get; set; } = null!;
    [Child("Machine/Busy")] public SceneObject Busy { get; set; } = null!;
    [Child] public Button BtnClose { get; set; } = null!;
    [Child("Keys/Icon")] public SceneObject KeyImg { get; set; } = null!;
    [Child("Keys/Value")] public Label KeyCountTxt { get; set; } = null!;
    [Hidden] public LotteryType BtnStatus { get; private set; }
    [Hidden] public Action? Closed { get; set; }

    public static void Open(Action closed)
    {
        // Without the template the caller still goes on, else the way out of the battle would end
        // here.
        if (Resources.Load<Template>("UnPack/SlotMachine")?.Instantiate().Get<SlotMachineView>() is { } machine)
            machine.Closed = closed;
        else
            closed();
    }

    /// <summary>For whoever comes from a battle with the last key that it takes.</summary>
    public static void OpenForKey(Action next)
    {
        PlayerProxy player = PlayerProxy.Instance;
        if (player.shootParam is not { dropKey: true, winLose: WinOrLose.Win } || Player.instance.Keys < Keys)
        {
            next();
            return;
        }
        // Uses up the dropped key, so that a second call for the same battle goes straight on to
        // next.
        player.shootParam = player.shootParam with { dropKey = false };
        Open(next);
    }

    protected override void OnStart()
    {
        RewardLinks.Instance.Reports.LogSlotMachineOpen();
        slots = Items.GetAllInChildren<SlotMachineItem>();
        InitStatus();
        BtnDraw.Clicked += OnDrawClick;
        BtnAd.Require<Button>().Clicked += () =>
        {
            BtnClose.Interactable = false;
            RewardLinks.Instance.Reports.LogSlotMachineAdRequest();
        };
        BtnAd.Over += () => BtnClose.Interactable = true;
        BtnAd.Answered += watched =>
        {
            if (watched)
                PlayMachine(LotteryType.Over);
        };
        BtnClose.Clicked += OnClose;
        SoundManager.Instance.Play(GlobalConstans.SE_RESULT_TROPHY);
    }

    private void InitStatus()
    {
        PrizeDraw draw = new(rewardRange, StateLinks.Instance.Switches.AddGameMate ? rewardCount : rewardCountWithoutMates);
        if (BattleLinks.Instance.IsUseLevelItem)
            draw.InitRewardWithWeaponAndEquipAndItem(PlayerProxy.Instance.param.choosenFieldID, PieceSlots, MostItems);
        else
            draw.InitRewardWithWeaponAndEquip(PieceSlots);
        // Gold fills what the five draws leave, and a draw of a level item that can't be read adds
        // nothing. With eight slots and five prizes, three gold ones follow, with the indexes 5, 6
        // and 7.
        while (draw.Datas.Count < slots.Count)
            draw.AddGold(draw.Datas.Count);
        // Without this the gold would lie in the last slots.
        Utils.RandomSortList(draw.Datas);
        for (int i = 0; i < slots.Count; i++)
            slots[i].InitState(draw.Datas[i]);
        slots[0].UpdateSelect(true);
        List<int> all = [.. Enumerable.Range(0, slots.Count)];
        Utils.RandomSortList(all);
        // Enough stops for two series, one for keys and one for an advert, so the machine needs at
        // least six slots for both.
        foreach (int target in all.Take(2 * MaxPlayCount))
            targets.Enqueue(target);
        // Who lacks keys may still spin for an advert.
        UpdateBtnStatus(Player.instance.Keys >= Keys ? LotteryType.Key : LotteryType.Ad);
    }

    private void UpdateBtnStatus(LotteryType status)
    {
        BtnStatus = status;
        KeyCountTxt.Text = $"{Player.instance.Keys}";
        (BtnDraw.Object.Active, BtnAd.Object.Active) = (status == LotteryType.Key, status == LotteryType.Ad);
        Busy.Active = false;
        BtnClose.Object.Active = true;
    }

    private void OnDrawClick()
    {
        if (Player.instance.Keys < Keys || BtnStatus != LotteryType.Key)
            return;
        // Paid before the series starts, so that UpdateBtnStatus in PlayMachine shows the new
        // number.
        Player.instance.SetKeys(Player.instance.Keys - Keys);
        SoundManager.Instance.Play(GlobalConstans.SE_CHANGEWEAPON);
        Require<ClipPlayer>().Play("SlotMachineRoker");
        PlayMachine(LotteryType.Ad, PlayKeysAnim());
    }

    /// <summary>The keys fly into the machine; gives the seconds until the last is there.</summary>
    private float PlayKeysAnim()
    {
        UiRect home = KeyImg.Parent!.Rect!;
        // Both points are brought into the space of the keys' parent, because Anchored is counted
        // there.
        Vector2 way = home.FromScreen(Busy.Rect!.ScreenPoint) - home.FromScreen(KeyImg.Rect!.ScreenPoint);
        for (int i = 0; i < Keys; i++)
        {
            SceneObject key = KeyImg.Instantiate(KeyImg.Parent);
            IconFlight.Send(key, key.Rect!.Anchored + way, KeyTime, i * KeyPause, GlobalConstans.SE_GETCURRENCY, key.Destroy);
        }
        // The last key leaves after 0.4 seconds and lands at 0.9; the result is 1.1, which leaves
        // one more KeyPause before the light runs.
        return KeyTime + KeyPause * Keys;
    }

    /// <summary>A series. Where the light will stop is known already, and what lies there is the player's from now on.</summary>
    /// <param name="then">What can be done after it.</param>
    /// <param name="after">Seconds until the light begins to run.</param>
    private void PlayMachine(LotteryType then, float after = 0)
    {
        // Has to come before the next line, which hides the buttons and the close button that this
        // call shows. The status set here is what GoOn brings back after the series.
        UpdateBtnStatus(then);
        (BtnDraw.Object.Active, BtnAd.Object.Active, BtnClose.Object.Active, Busy.Active) = (false, false, false, true);
        TaskOverTipControl.Instance.WaitWhile(() => this && Busy.Active);
        won = new WonPrizes("slot machine reward");
        // Take leaves the queue as it is; Stop removes each target when its turn comes.
        foreach (int target in targets.Take(MaxPlayCount))
            won.Add(slots[target].Data);
        PlayCount = 0;
        spin = Tween.Delay(after, Spin, Object);
    }

    private void Spin()
    {
        Busy.Require<Label>().SetNumber(MaxPlayCount - PlayCount);
        Busy.LocalScale = Vector3.One * 1.5f;
        Tween.Scale(Busy, Vector3.One, 0.25f);
        // Two full rounds and the way on to the target. With eight slots, from 6 to 1 is (1 - 6 +
        // 8) % 8 = 3, so 19 steps, and (6 + 19) % 8 is 1. A target under the light gives just the
        // two rounds.
        int from = CurrId, steps = Rounds * slots.Count + (targets.Peek() - from + slots.Count) % slots.Count;
        // Run goes from 0 to 1, and its two branches meet at a share of 0.25, where both give
        // 0.125 before scaling, so the light doesn't jump. Adding 0.5 rounds to the nearest slot.
        spin = Tween.Value(0, 1, SpinTime, share => Select((from + (int)(steps * Run(share) + 0.5f)) % slots.Count), Object).Done(Stop);
    }

    /// <summary>It gets going, runs, and looks for its slot ever more slowly.</summary>
    private static float Run(float share) => Ease.OutCubic.At((share < Starts ? share * share / (2 * Starts) : share - Starts / 2) / (1 - Starts / 2));

    private void Select(int id)
    {
        // The tween asks far more often than the slot changes; without this the sound would play
        // each time.
        if (id == CurrId)
            return;
        slots[CurrId].UpdateSelect(false);
        slots[CurrId = id].UpdateSelect(true);
        SoundManager.Instance.Play(GlobalConstans.SE_SCORE_SHOW);
    }

    private void Stop()
    {
        // Puts the light on the target wherever it is, which Escape needs when it breaks off a
        // spin midway.
        Select(targets.Dequeue());
        slots[CurrId].UpdateComplete();
        spin = Tween.Delay(Pause, ++PlayCount < MaxPlayCount ? Spin : TipOfReward, Object);
    }

    private void TipOfReward()
    {
        (spin, Busy.Active) = (null, false);
        UIManager.CancelCurrRoutine();
        if (Resources.Load<Template>("UnPack/SlotMachineReward")?.Instantiate().GetInChildren<GiftCards>() is { } panel)
            panel.OnShow(won!, GoOn);
        else
            GoOn();

        void GoOn()
        {
            // The machine may be gone by the time the panel is closed.
            if (this)
                UpdateBtnStatus(BtnStatus);
        }
    }

    /// <summary>Who can't wait sees at once where the light stops; else it leaves.</summary>
    public void Escape()
    {
        if (spin is null)
        {
            BtnClose.Click();
            return;
        }
        // Stops whatever is pending: the wait for the keys, a spin, or the pause after a stop. If
        // the third stop is already done, the loop is skipped and only the cards are left to show.
        spin.Cancel();
        while (PlayCount < MaxPlayCount)
        {
            Stop();
            // Stop has just planned the next spin or the cards; left alone, that would run besides
            // this loop and the call below.
            spin.Cancel();
        }
        TipOfReward();
    }

    private void OnClose()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        Object.Destroy();
        Closed?.Invoke();
    }
}
