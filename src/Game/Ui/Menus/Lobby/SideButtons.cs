using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Ui;
using Windage.Ui.Hud;

namespace Windage.Ui.Menus.Lobby;

/// <summary>The ways to what only some players have: tasks, the dungeon, the lottery, gifts. Each shows from its level on.</summary>
public sealed class SideButtons : Component
{
    private const string RefreshRedPoint = "RefreshTaskRedPoint", DungeonSeen = "DUNGON_MODEL_UNLOCK", LotterySeen = "LOTTERY_UNLOCK", GiftTaken = "REWARD_GIFT3";
    private const int GiftLevel = 8, DungeonLevel = 52, LotteryLevel = 15, SoonText = 41002;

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

    protected override void OnCreated()
    {
        EventBus.MarkAsPermanent(RefreshRedPoint);
        EventBus.AddListener(RefreshRedPoint, RefreshTaskRedPoint);
        btnTask.Clicked += OnClickBtnTask;
        btnDungon.Clicked += OnClickBtnDungon;
        btnLottery.Clicked += OnClickBtnLottery;
        btnAdReward.Clicked += static () => Open("UnPack/AdRewardPanel");
        btnInPurchase.Clicked += static () => SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
    }

    protected override void OnDestroyed() => EventBus.RemoveListener(RefreshRedPoint, RefreshTaskRedPoint);

    protected override void OnEnabled()
    {
        btnTask.Object.Active = Switches.IsOpenTask;
        btnDungon.Object.Active = Switches.AddDungeonExpedition && MaxLevel >= DungeonLevel;
        btnLottery.Object.Active = Switches.AddLottery10 && MaxLevel >= LotteryLevel;
        btnInPurchase.Object.Active = !Switches.IsWeaponLevelUp && MaxLevel >= GiftLevel && !Preferences.Has(GiftTaken);
        btnAdReward.Object.Active = UIManager.IsOpenAdRewardFun;
        if (btnDungon.Object.Active && IsFirst(DungeonSeen))
            goGuide.Active = true;
        if (btnLottery.Object.Active && IsFirst(LotterySeen))
            Reports.OnLottery10Unlock();
        RefreshTaskRedPoint();

        static bool IsFirst(string key)
        {
            bool isFirst = !Preferences.Has(key);
            Preferences.SetInt(key, 1);
            return isFirst;
        }
    }

    public void RefreshTaskRedPoint() => taskRedPoint.Active = Player.instance.IsDailyTaskRedPoint() || Player.instance.IsMainTaskRedPoint();

    /// <summary>The lobby stands: a hand points at the tasks until the player has found them.</summary>
    public void AnimationEnd()
    {
        if (Switches.IsOpenTask && Player.instance.HasNeedGuid(GuidType.Task))
            FingerGuide.ShowGuideHand(btnTask.Object, Vector3.Zero, FingerGuide.FingerDirection.Right, isWorldPos: false);
    }

    public void OnClickBtnTask()
    {
        FingerGuide.CloseGuid();
        Player.instance.SetGuid(GuidType.Task, false);
        if (Open("UnPack/TaskPanel"))
            Reports.TaskOnEnter(MaxLevel);
    }

    public void OnClickBtnDungon()
    {
        if (Open("Prefabs/UI/DungonCanvas"))
            Reports.OnEnterDungeon("TalentDoor", Player.instance.GetDungonRound());
    }

    public void OnClickBtnLottery()
    {
        if (Open("Prefabs/UI/LotteryPanel"))
            Reports.OnEnterLottery10(MaxLevel);
    }

    /// <summary>Over the lobby, which stays as it is.</summary>
    private static bool Open(string path)
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        UIManager.CancelCurrRoutine();
        if (Resources.Exists<Template>(path))
            return Resources.Load<Template>(path)?.Instantiate() is not null;
        StateLinks.Instance.ShowTips(Texts.GetLanguage(SoonText));
        return false;
    }
}
