using Windage.Ui.Menus.Map;
using Windage.Ui.Menus.Popups;
using Windage.Ui.Results;

namespace Windage.Ui.Menus.Lobby;

/// <summary>The lobby's root: the level map with its bars around it.</summary>
public sealed partial class GameView : Component
{
    public const string Root = "UnPack/GameRootNew2";

    /// <summary>Between the bars.</summary>
    private const float InSight = 0.7f;

    private MapView1? challengeView1;
    private UIGetTips? gotTips;

    [Child] public GameBGView bGView { get; set; } = null!;

    /// <summary>The map stands in here.</summary>
    [Child] public SceneObject Plugin { get; set; } = null!;

    /// <summary>The tabs that brought it up, for panels that hide them and bring them back; none where it came by itself.</summary>
    [Hidden] public UIBookMarkPanel? uiBookMarkPanel { get; private set; }

    protected override void OnCreated()
    {
        UIManager.TakeOwnWeapon();
        UIManager.PayBackPrizes();
    }

    /// <summary>Who came here past the result has not seen what he won. Then comes the land that is new to him.</summary>
    protected override void OnStart() => ResultLinks.Instance.PresentPrizes(() =>
    {
        if (this && !ChapterEndPanel.Open(ShowNewLand))
            ShowNewLand();
    });

    private void ShowNewLand()
    {
        if (challengeView1 is { } map && map)
            map.ShowNewLand();
    }

    protected override void OnDestroyed()
    {
        // It points at buttons that go with the lobby.
        if (gotTips)
            gotTips.Object.Destroy();
    }

    private LobbyTabs? tabs => uiBookMarkPanel ? uiBookMarkPanel.Tabs : null;

    /// <summary>For the tabs below, where there are any.</summary>
    public void MakeRoom(UIBookMarkPanel screens)
    {
        uiBookMarkPanel = screens;
        if (tabs is null)
            return;
        foreach (SceneObject part in (ReadOnlySpan<SceneObject>)[bGView.Object, Plugin])
            part.Rect!.OffsetMin += new Vector2(0, LobbyTabs.Height);
        ShowMateTip(UIBookMarkPanel.IsOpenMate && CheckMateState0());
    }

    public void ShowMateTip(bool show) => tabs?.ShowTip(UIBtnType.BtnMate, show);

    /// <summary>Makes way for a screen that brings up a new lobby when it closes.</summary>
    public void Leave()
    {
        Global.currLevel = 0;
        if (uiBookMarkPanel)
        {
            // Escape may close the new screen before this one has gone, and looks for a lobby that stays.
            uiBookMarkPanel.Object.Active = false;
            uiBookMarkPanel.Object.Destroy();
        }
        Object.Destroy();
        UIManager.HandleTempCurrency();
    }

    /// <summary>Makes the map, or fills it again.</summary>
    public void showLevels(IReadOnlyList<StageWrapperData> levels)
    {
        bool isNew = challengeView1 is null;
        challengeView1 ??= Resources.Load<Template>(StateLinks.Instance.Switches.IsOriginalMap ? "UnPack/Challenge_Map1" : "UnPack/Challenge_Map")?
            .Instantiate(Plugin).Get<MapView1>();
        if (challengeView1 is { } map)
        {
            map.currencyAniCtrl = bGView.Currency;
            map.showChallenge(levels);
        }
        bGView.Refresh(WhereWon());
        if (isNew)
            CheckGetItems();
        else
            ShowNewLand();
    }

    /// <summary>The level that was played last, where it is in sight; else the middle.</summary>
    private Vector2 WhereWon()
    {
        int played = Global.NextIsMachine ? Global.currLevel : Global.currLevel - 1;
        Vector2 middle = new Vector2(Screen.Width, Screen.Height) / 2;
        return Plugin.GetAllInChildren<ChallengeItem>().Find(cell => cell.id == played && played > 0)?.Object.Rect!.ScreenPoint is { } place
            && MathF.Abs(place.Y - middle.Y) < middle.Y * InSight ? place : middle;
    }

    // Where companions, weapons and level items lie from now on; on the screen, in pixels.

    public Vector2 transMate => tabs?.PlaceOf(UIBtnType.BtnMate) ?? transLevelItem;
    public Vector2 transWeapon => tabs?.PlaceOf(UIBtnType.BtnWeapon) ?? bGView.m_btnWeapon.Object.Rect!.ScreenPoint;
    public Vector2 transLevelItem => tabs?.PlaceOf(UIBtnType.BtnTargetPractice) ?? bGView.Hunt.Object.Rect!.ScreenPoint;

    /// <summary>Shows what the player got, on its way to where it lies from now on.</summary>
    public void CheckGetItems()
    {
        Dictionary<int, UIGetItem> got = UIManager.UIGetItems;
        if (got.Count == 0 || UIGetTips.Open(got.Count) is not { } popup)
            return;
        gotTips = popup;
        foreach (UIGetItem item in got.Values)
            popup.OnInIt(item, transWeapon, transWeapon, transMate, transLevelItem);
        got.Clear();
    }

    /// <summary>There is equipment that the player hasn't taken yet.</summary>
    public static bool CheckMateState() =>
        DataManager.Instance.csvData.GameMate.Any(static mate => mate.equipments.Any(static id => Player.instance.GetTempEquipmentFragments(id) > 0));

    /// <summary>Shows a result in place of the map.</summary>
    public void showWinOrlose(PlayerParameter entered, PlayerShootParam result, Action tryMore)
    {
        if (OptionalScreens.Make(entered.gameType == BattleType.TargetPractice ? "UnPack/BattleResultPanel" : "UnPack/Dungeon/SettlementPanelPractice") is not { } panel)
            return;
        ShowMap(false);
        panel.SetParent(Object, keepWorld: false);
        bGView.showWinOrLoseBg(result.winLose);
        panel.Get<IResultPanel>()?.showWinOrLose(result, tryMore);
    }

    /// <summary>The map again, in place of a result.</summary>
    public static void CloseResult(SceneObject panel)
    {
        if (panel.GetInParents<GameView>() is { } lobby)
        {
            lobby.ShowMap(true);
            lobby.bGView.bgImg.Object.Active = false;
            lobby.bGView.PlayAni();
            if (lobby.uiBookMarkPanel)
                lobby.uiBookMarkPanel.PlayEnterAni();
        }
        panel.Destroy();
        AppFacade.Instance.SendNotification(EventsEnum.READY);
    }

    /// <summary>The map and its tabs.</summary>
    public void ShowMap(bool shown)
    {
        Object.Child(0).Active = shown;
        if (uiBookMarkPanel)
            uiBookMarkPanel.Object.Active = shown;
    }

    /// <summary>A companion who isn't with the player yet has all his equipment.</summary>
    public static bool CheckMateState0()
    {
        TableData tables = DataManager.Instance.csvData;
        return tables.GameMate.Any(mate => Player.instance.MateState(mate.ID) != MateState.MateOwn && mate.equipments.All(
            id => tables.GetMateEquipmentByID(id) is { } piece && Player.instance.GetEquipmentFragments(id) >= piece.maxFragmentCount));
    }
}
