using System.Globalization;
using Windage.Engine.Assets;

namespace Windage.Ui.Menus.Lobby;

/// <summary>Changes between the lobby's screens, of which one is there at a time. Other screens reach it through <see cref="StabClose"/>.</summary>
public sealed class UIBookMarkPanel : Component
{
    private const string ReturnMainUI = "ReturnMainUI", Arsenal = "Arsenal upgrade";
    private const int LockedText = 41001, SoonText = 41002, LockedWeaponText = 41003;
    private const int MATE_OPEN_LEVEL = 3, TALENT_OPEN_LEVEL = 52, LEADERBOARD_OPEN_LEVEL = 30;
    private const string Mate_Unlock = "MATE_UNLOCK", Leader_Board_Unlock = "LEADER_BOARD_UNLOCK";

    private UIBtnType preType = UIBtnType.Max;
    private SceneObject? goPreContent;

    /// <summary>None where the lobby does without.</summary>
    [Hidden] public LobbyTabs? Tabs { get; private set; }

    public static bool IsOpenMate => Switches.AddGameMate && MaxLevel >= MATE_OPEN_LEVEL;
    public static bool IsOpenTalent => Switches.AddDungeonExpedition && MaxLevel >= TALENT_OPEN_LEVEL;
    public static bool IsOpenLeaderboard => Switches.IsOpenRanking && MaxLevel >= LEADERBOARD_OPEN_LEVEL;

    private static ISwitches Switches => StateLinks.Instance.Switches;
    private static ILobbyReports Reports => MenuLinks.Instance.Reports;
    private static int MaxLevel => PlayerProxy.Instance.maxlevel;

    /// <summary>There is a weapon to look at.</summary>
    public static bool IsOpenWeaponShop
    {
        get
        {
            foreach (var (id, state) in Player.instance.weapons)
                if (state == WeaponState.Own && DataManager.Instance.csvData.Weapon.Get(id) is { isCommon: >= 1 })
                    return true;
            return false;
        }
    }

    protected override void OnCreated()
    {
        EventBus.MarkAsPermanent(ReturnMainUI);
        EventBus.AddListener(ReturnMainUI, OnClickBtnTargetPractice);
        TellUnlocked();
        if (Switches.IsNoStab)
            return;
        Tabs = Resources.Load<Template>("Prefabs/UI/LobbyTabs")!.Instantiate(Object).Require<LobbyTabs>();
        Tabs.OnInit(OnInitByType);
        Tabs.SetLockState(UIBtnType.BtnMate, IsOpenMate);
        Tabs.SetLockState(UIBtnType.BtnWeapon, IsOpenWeaponShop);
        Tabs.SetLockState(UIBtnType.BtnTargetPractice, isOpen: true);
        Tabs.SetLockState(UIBtnType.BtnTalent, IsOpenTalent);
        Tabs.SetLockState(UIBtnType.BtnLeaderboard, IsOpenLeaderboard);
    }

    protected override void OnDestroyed() => EventBus.RemoveListener(ReturnMainUI, OnClickBtnTargetPractice);

    /// <summary>The first contest begins on the day that opens it.</summary>
    private static void TellUnlocked()
    {
        if (IsOpenMate && IsFirst(Mate_Unlock))
            Reports.OnMateFunctionUnlock();
        if (!IsOpenLeaderboard || !IsFirst(Leader_Board_Unlock))
            return;
        Player.instance.SetRankActRefreshTime(Utils.mTimestamp(DateTime.SpecifyKind(Time.UtcNow.ToLocalTime().Date, DateTimeKind.Local)));
        Player.instance.SetRankActRound(1);
        Reports.OnUnLockRank();

        static bool IsFirst(string key)
        {
            bool isFirst = !Preferences.Has(key);
            Preferences.SetInt(key, 1);
            return isFirst;
        }
    }

    public void OnInitByType(UIBtnType type)
    {
        switch (type)
        {
            case UIBtnType.BtnMate: OnClickBtnMate(); break;
            case UIBtnType.BtnWeapon: OnClickBtnWeapon(); break;
            case UIBtnType.BtnTalent: OnClickBtnTalent(); break;
            case UIBtnType.BtnLeaderboard: OnClickLeaderboard(); break;
            default: OnClickBtnTargetPractice(); break;
        }
        // What was asked for may be locked.
        if (preType == UIBtnType.Max)
            OnClickBtnTargetPractice();
    }

    /// <summary>The companions live in a scene of their own, to which the lobby makes way.</summary>
    public void OnClickBtnMate()
    {
        if (!CanOpen(UIBtnType.BtnMate, IsOpenMate, Switches.AddGameMate, MATE_OPEN_LEVEL, $"Scenes/{SceneName.Game_MateScene}"))
            return;
        UIManager.SetMateOwn(0);
        Leave();
        UIManager.preBtnType.Value = UIBtnType.BtnMate;
        Take(UIBtnType.BtnMate, null);
        ResLoaderMgr.Instance.LoadSceneAsync(SceneName.Game_MateScene);
        Reports.OnEnterMatePanel();
    }

    public void OnClickBtnTalent()
    {
        if (Open(UIBtnType.BtnTalent, IsOpenTalent, Switches.AddDungeonExpedition, TALENT_OPEN_LEVEL, "Prefabs/UI/TalentCanvas"))
            Reports.OnEnterTalent(Player.instance.GetTalentPoint());
    }

    public void OnClickLeaderboard()
    {
        if (Open(UIBtnType.BtnLeaderboard, IsOpenLeaderboard, Switches.IsOpenRanking, LEADERBOARD_OPEN_LEVEL, "Prefabs/UI/RankingPanel"))
            Reports.OnEnterRankingPanel();
    }

    private bool Open(UIBtnType type, bool isOpen, bool isOn, int level, string path)
    {
        if (!CanOpen(type, isOpen, isOn, level, path))
            return false;
        Leave();
        Take(type, Resources.Load<Template>(path)!.Instantiate());
        return true;
    }

    /// <summary>Says why not.</summary>
    private bool CanOpen(UIBtnType type, bool isOpen, bool isOn, int level, string path)
    {
        if (isOpen && Resources.Exists<Template>(path))
            return preType != type;
        StateLinks.Instance.ShowTips(string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(isOn && !isOpen ? LockedText : SoonText), level));
        return false;
    }

    private static void Leave()
    {
        UIManager.CancelCurrRoutine();
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        Global.currLevel = 0;
        TempCurrency.HandleTempCurrency();
    }

    /// <summary>The chapter map.</summary>
    public void OnClickBtnTargetPractice()
    {
        if (preType == UIBtnType.BtnTargetPractice || Resources.Load<Template>("UnPack/GameRootNew2")?.Instantiate() is not { } root)
            return;
        Take(UIBtnType.BtnTargetPractice, root);
        root.Require<GameView>().MakeRoom(Tabs);
        AppFacade.Instance.SendNotification(Notifications.Ready);
    }

    /// <summary>The arsenal, which comes as a scene of its own on top of the lobby's.</summary>
    public void OnClickBtnWeapon()
    {
        if (!IsOpenWeaponShop)
        {
            StateLinks.Instance.ShowTips(Texts.GetLanguage(LockedWeaponText));
            return;
        }
        if (preType == UIBtnType.BtnWeapon)
            return;
        UIManager.CancelCurrRoutine();
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        TempCurrency.HandleTempCurrency();
        BattleDataSource.Instance.isMainUIEnter = true;
        GlobalDataSource.Instance.AdditiveLoadScene(Arsenal, () =>
        {
            BattleDataSource.Instance.gotoWeaponShopState = PanelState.Main;
            Take(UIBtnType.BtnWeapon, null);
        });
    }

    private void Take(UIBtnType type, SceneObject? content)
    {
        preType = type;
        Tabs?.Choose(type);
        if (goPreContent)
            goPreContent.Destroy();
        goPreContent = content;
    }
}
