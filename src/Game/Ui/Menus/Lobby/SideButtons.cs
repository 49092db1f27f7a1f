/*
 * Decides which side buttons the lobby shows, and opens the screen behind each. OnEnabled reads
 * the switches and the highest level again each time, so a button appears when the lobby next
 * comes up after the level is reached. Screens are made through TryOpen, and the dungeon, lottery
 * and reward handlers leave the lobby only after it succeeds. The task panel opens without leaving
 * the lobby, and the gift button only shows a tip.
 */
using System.Diagnostics.CodeAnalysis;
using Windage.Ui.Hud;

namespace Windage.Ui.Menus.Lobby;

/// <summary>The ways to what only some players have: tasks, the dungeon, the lottery, gifts. Each shows from its level on.</summary>
public sealed class SideButtons : Component
{
    private const string RefreshRedPoint = "RefreshTaskRedPoint", DungeonSeen = "DUNGON_MODEL_UNLOCK", LotterySeen = "LOTTERY_UNLOCK", GiftTaken = "REWARD_GIFT3";
    private const int TaskLevel = 3, GiftLevel = 8, DungeonLevel = 52, LotteryLevel = 15, SoonText = 41002;

    [Child] public Button btnTask { get; set; } = null!;
    [Child("btnTask/taskRedPoint")] public SceneObject taskRedPoint { get; set; } = null!;
    [Child] public Button btnDungon { get; set; } = null!;

    /// <summary>Marks the dungeon on the day it opens.</summary>
    [Child("btnDungon/goGuide")] public SceneObject goGuide { get; set; } = null!;
    [Child] public Button btnLottery { get; set; } = null!;
    [Child] public Button btnInPurchase { get; set; } = null!;
    [Child] public Button btnAdReward { get; set; } = null!;

    private static ISwitches Switches => StateLinks.Instance.Switches;
    private static ILobbyReports Reports => MenuLinks.Instance.Reports;
    private static int MaxLevel => PlayerProxy.Instance.maxlevel;
    /// <summary>
    /// Shared by the button, its red point and the guiding hand, so that none of them shows without
    /// the others' condition being met.
    /// </summary>
    private static bool IsOpenTask => Switches.IsOpenTask && MaxLevel >= TaskLevel;

    protected override void OnCreated()
    {
        EventBus.AddListener(RefreshRedPoint, RefreshTaskRedPoint, permanent: true);
        btnTask.Clicked += OnClickBtnTask;
        btnDungon.Clicked += OnClickBtnDungon;
        btnLottery.Clicked += OnClickBtnLottery;
        btnAdReward.Clicked += EnterAdReward;
        btnInPurchase.Clicked += OnClickGiftBag;
    }

    /// <summary>
    /// Takes back what OnCreated registered; otherwise the event would still call into a destroyed
    /// component.
    /// </summary>
    protected override void OnDestroyed() => EventBus.RemoveListener(RefreshRedPoint, RefreshTaskRedPoint);

    protected override void OnEnabled()
    {
        btnTask.Object.Active = IsOpenTask;
        btnDungon.Object.Active = Switches.AddDungeonExpedition && MaxLevel >= DungeonLevel;
        btnLottery.Object.Active = Switches.AddLottery10 && MaxLevel >= LotteryLevel;
        // Needs weapon upgrading switched off, level 8 or more, and no stored mark that the gift
        // was taken.
        btnInPurchase.Object.Active = !Switches.IsWeaponLevelUp && MaxLevel >= GiftLevel && !Preferences.Has(GiftTaken);
        btnAdReward.Object.Active = UIManager.IsOpenAdRewardFun;
        // IsFirst stores its key as it answers, so visibility is tested first. Asked the other way
        // round, a player below level 52 would use up the mark before the button ever showed.
        if (btnDungon.Object.Active && UIBookMarkPanel.IsFirst(DungeonSeen))
            goGuide.Active = true;
        if (btnLottery.Object.Active && UIBookMarkPanel.IsFirst(LotterySeen))
            Reports.OnLottery10Unlock();
        RefreshTaskRedPoint();
    }

    /// <summary>
    /// Either a daily or a main task is enough. Runs from OnEnabled and whenever the event is
    /// raised.
    /// </summary>
    public void RefreshTaskRedPoint() => taskRedPoint.Active = IsOpenTask && (Player.instance.IsDailyTaskRedPoint() || Player.instance.IsMainTaskRedPoint());

    /// <summary>The lobby stands: a hand points at the tasks until the player has found them.</summary>
    public void AnimationEnd()
    {
        if (IsOpenTask && Player.instance.HasNeedGuid(GuidType.Task))
            FingerGuide.ShowGuideHand(btnTask.Object, Vector3.Zero, FingerGuide.FingerDirection.Left, isWorldPos: false);
    }

    private static void OnClickGiftBag()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        StateLinks.Instance.ShowTips(Texts.GetLanguage(SoonText));
    }

    public void OnClickBtnTask()
    {
        // The hand goes and its need is cleared before the panel is tried, so a tap ends the guide
        // even when no panel can be made.
        FingerGuide.CloseGuid();
        Player.instance.SetGuid(GuidType.Task, false);
        if (TryOpen("UnPack/TaskPanel", out _))
            Reports.TaskOnEnter(MaxLevel);
    }

    public void EnterAdReward()
    {
        if (!TryOpen("UnPack/AdRewardPanel", out SceneObject? panel))
            return;
        // The panel is set up before the lobby leaves; a panel without an IAdWeapon is simply left
        // as made.
        panel.Get<IAdWeapon>()?.OnShow(-1);
        LeaveLobby();
    }

    public void OnClickBtnDungon()
    {
        if (!TryOpen("Prefabs/UI/DungonCanvas", out _))
            return;
        Reports.OnEnterDungeon("TalentDoor", Player.instance.GetDungonRound());
        LeaveLobby();
    }

    public void OnClickBtnLottery()
    {
        if (!TryOpen("Prefabs/UI/LotteryPanel", out _))
            return;
        Reports.OnEnterLottery10(MaxLevel);
        LeaveLobby();
    }

    /// <summary>These screens bring up a new lobby when they close.</summary>
    private void LeaveLobby() => Object.GetInParents<GameView>()!.Leave();

    /// <summary>Says so when there is no such screen yet.</summary>
    internal static bool TryOpen(string path, [NotNullWhen(true)] out SceneObject? screen)
    {
        // The sound and the cancelled routine come with each tap, whether or not a screen results.
        // A null from OptionalScreens becomes a tip and false, which tells callers to stay in the
        // lobby.
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        UIManager.CancelCurrRoutine();
        screen = OptionalScreens.Make(path);
        if (screen is null)
            StateLinks.Instance.ShowTips(Texts.GetLanguage(SoonText));
        return screen is not null;
    }
}
