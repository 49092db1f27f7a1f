using System.Globalization;

namespace Windage.Ui.Menus.Lobby;

/// <summary>Changes between the lobby's screens, of which one is there at a time. Other screens reach it through <see cref="StabClose"/>.</summary>
public sealed class UIBookMarkPanel : Component
{
    private const string ReturnMainUI = "ReturnMainUI";
    private const int LockedText = 41001, SoonText = 41002, LockedWeaponText = 41003;
    private const int MATE_OPEN_LEVEL = 3, TALENT_OPEN_LEVEL = 52, LEADERBOARD_OPEN_LEVEL = 30;
    private const string Mate_Unlock = "MATE_UNLOCK", Leader_Board_Unlock = "LEADER_BOARD_UNLOCK";

    private UIBtnType preType = UIBtnType.Max;
    private SceneObject? goPreContent;

    /// <summary>The tabs slide in when the player comes from the start.</summary>
    [Hidden] public bool canPlayeEnterAni { get; set; } = true;

    /// <summary>None where the lobby does without.</summary>
    [Hidden] public LobbyTabs? Tabs { get; private set; }

    public static bool IsOpenMate => Switches.AddGameMate && MaxLevel >= MATE_OPEN_LEVEL;
    public static bool IsOpenTalent => Switches.AddDungeonExpedition && MaxLevel >= TALENT_OPEN_LEVEL;
    public static bool IsOpenLeaderboard => Switches.IsOpenRanking && MaxLevel >= LEADERBOARD_OPEN_LEVEL;

    private static ISwitches Switches => StateLinks.Instance.Switches;
    private static ILobbyReports Reports => MenuLinks.Instance.Reports;
    private static int MaxLevel => PlayerProxy.Instance.maxlevel;

    public static bool IsOpenWeaponShop => UnLockOtherWeapon();

    /// <summary>There are weapons to look at: one to improve, or three to choose from.</summary>
    private static bool UnLockOtherWeapon() =>
        Player.instance.weapons.Count(static w => w.Value == WeaponState.Own && DataManager.Instance.csvData.Weapon.Get(w.Key) is { isCommon: >= 1 })
            >= (Switches.IsWeaponLevelUp ? 1 : 3);

    /// <summary>A new one, without any screen yet.</summary>
    public static UIBookMarkPanel? Open(bool canPlayeEnterAni = false)
    {
        if (Resources.Load<Template>("Prefabs/UI/UIBookMarkPanel")?.Instantiate().Get<UIBookMarkPanel>() is not { } screens)
            return null;
        screens.canPlayeEnterAni = canPlayeEnterAni;
        return screens;
    }

    protected override void OnCreated()
    {
        EventBus.AddListener(ReturnMainUI, OnClickBtnTargetPractice, permanent: true);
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

    protected override void OnStart()
    {
        if (canPlayeEnterAni && Global.preScene.Value == SceneName.SplashScene)
            PlayEnterAni();
    }

    public void PlayEnterAni() => Tabs?.PlayEnterAni();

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
    }

    /// <summary>True once for each key: what opens to a player is told to him once.</summary>
    internal static bool IsFirst(string key)
    {
        bool isFirst = !Preferences.Has(key);
        Preferences.SetInt(key, 1);
        return isFirst;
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
        if (!CanOpen(IsOpenMate, Switches.AddGameMate, MATE_OPEN_LEVEL, $"Scenes/{SceneName.Game_MateScene}") || !HandleBtnState(UIBtnType.BtnMate))
            return;
        UIManager.preBtnType.Value = UIBtnType.BtnMate;
        UIManager.SetMateOwn(0);
        Leave();
        Replace(null);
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

    /// <summary>The screen to improve weapons, or to choose them. Without either there is the arsenal.</summary>
    public void OnClickBtnWeapon()
    {
        string path = Switches.IsWeaponLevelUp ? "Prefabs/WeaponUpdate/WeaponStrengthen" : "UnPack/BackpackPanelNew";
        if (IsOpenWeaponShop && Resources.Exists<Template>(path))
            Open(UIBtnType.BtnWeapon, isOpen: true, isOn: true, 0, path);
        else
            OpenArsenal();
    }

    private bool Open(UIBtnType type, bool isOpen, bool isOn, int level, string path)
    {
        if (!CanOpen(isOpen, isOn, level, path))
            return false;
        CheckOfSceneXChange(type);
        if (!HandleBtnState(type))
            return false;
        Leave();
        Replace(Resources.Load<Template>(path)!.Instantiate());
        return true;
    }

    /// <summary>Says why not.</summary>
    private static bool CanOpen(bool isOpen, bool isOn, int level, string path)
    {
        if (isOpen && Resources.Exists<Template>(path))
            return true;
        StateLinks.Instance.ShowTips(string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(isOn && !isOpen ? LockedText : SoonText), level));
        return false;
    }

    /// <summary>False when it is chosen already.</summary>
    public bool HandleBtnState(UIBtnType selectType)
    {
        if (selectType == preType)
            return false;
        preType = selectType;
        ShowTabs(true);
        Tabs?.Choose(selectType);
        if (selectType != UIBtnType.BtnWeapon && UIManager.isEnterShop)
            BattleDataSource.Instance.CloseShop();
        return true;
    }

    /// <summary>Among the companions a tab leads back to the lobby's scene, which then opens its screen.</summary>
    private void CheckOfSceneXChange(UIBtnType curType)
    {
        if (UIManager.preBtnType != UIBtnType.BtnMate)
            return;
        UIManager.preBtnType.Value = curType;
        HandleBtnState(curType);
        ResLoaderMgr.Instance.LoadSceneAsync(SceneName.GameScene);
    }

    private static void Leave()
    {
        UIManager.CancelCurrRoutine();
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        Global.currLevel = 0;
        UIManager.HandleTempCurrency();
    }

    /// <summary>The chapter map.</summary>
    public void OnClickBtnTargetPractice()
    {
        CheckOfSceneXChange(UIBtnType.BtnTargetPractice);
        if (!HandleBtnState(UIBtnType.BtnTargetPractice))
            return;
        // Without tabs nobody has tapped one.
        if (Tabs is not null)
            SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        if (Resources.Load<Template>(GameView.Root)?.Instantiate() is not { } root)
            return;
        root.Require<GameView>().MakeRoom(this);
        Replace(root);
        AppFacade.Instance.SendNotification(EventsEnum.READY);
    }

    /// <summary>It comes as a scene of its own on top of the lobby's.</summary>
    /// <param name="weapon">Opens at what there is to improve about it.</param>
    /// <param name="isForLevel">It is too weak for the level that the player is about to enter.</param>
    public void OpenArsenal(WeaponDefine? weapon = null, bool isForLevel = false)
    {
        if (!IsOpenWeaponShop)
        {
            StateLinks.Instance.ShowTips(Texts.GetLanguage(LockedWeaponText));
            return;
        }
        CheckOfSceneXChange(UIBtnType.BtnWeapon);
        // The same tab may show another screen of weapons, which then makes way.
        if (preType == UIBtnType.BtnWeapon && !goPreContent)
            return;
        UIManager.CancelCurrRoutine();
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        BattleDataSource.Instance.EnterShop(isFromLobby: true, () =>
        {
            HandleBtnState(UIBtnType.BtnWeapon);
            // It takes the whole window, and has its own way back.
            ShowTabs(false);
            Replace(null);
            return weapon is null ? PanelState.Main : BattleLinks.Instance.ChooseInShop?.Invoke(weapon, isForLevel) ?? PanelState.Main;
        }, () => this);
        UIManager.HandleTempCurrency();
    }

    private void ShowTabs(bool shown)
    {
        if (Tabs is not null)
            Tabs.Object.Active = shown;
    }

    private void Replace(SceneObject? content)
    {
        if (goPreContent)
            goPreContent.Destroy();
        goPreContent = content;
    }
}
