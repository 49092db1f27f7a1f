using System.Globalization;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Pause;
using Windage.Ui.Widgets;

namespace Windage.Modes.Dungeon;

/// <summary>The dungeon's map: cells on a tall wall that is dragged up and down, the weapons with their bullets, and the time that is left.</summary>
public sealed partial class DungonController : Component, IAnswersEscape
{
    public const string REFRESH_DUNGON_CELL = "REFRESH_DUNGON_CELL", REFRESH_DUNGON_OWN_BULLETS = "REFRESH_DUNGON_OWN_BULLETS",
        ADD_DUNGON_OWN_GUN = "ADD_DUNGON_OWN_GUN", SHOW_WEAPON_CONTENT = "SHOW_WEAPON_CONTENT";

    private const int RulesText = 30001, PassedText = 30005, LeftText = 45001;

    private const int Steps = 4;
    private const float AroundCell = 0.27f;

    private readonly Dictionary<int, DungonCellController> cellDict = [];

    /// <summary>Steps from cell to cell.</summary>
    private readonly Dictionary<(int From, int To), SceneObject> ways = [];
    private int mCostPoint, shownLeft = -1;

    [Child("Wall/Ways/Step")] public SceneObject Step { get; set; } = null!;
    [Child("Top/Back")] public Button backBtn { get; set; } = null!;
    [Child("Top/Gold/Value")] public UICurrencyTextChange textGolds { get; set; } = null!;
    [Child("Top/Points/Value")] public UICurrencyTextChange textTalentPoint { get; set; } = null!;
    [Child("Left/Value")] public Label expiredTime { get; set; } = null!;
    [Child("Wall")] public SceneObject cellParent { get; set; } = null!;
    [Child("Wall/Cell")] public SceneObject cellTemplate { get; set; } = null!;
    [Child("Bottom/btnGun")] public Button btnGun { get; set; } = null!;
    [Child("Bottom/btnTalent")] public Button btnTalent { get; set; } = null!;
    [Child("Bottom/btnTips")] public Button openTipsBtn { get; set; } = null!;
    [Child] public SceneObject tips { get; set; } = null!;
    [Child("tips/Card/Close")] public Button closeTipsBtn { get; set; } = null!;
    [Child("tips/Card/Text")] public Label dungonTips { get; set; } = null!;
    [Child] public SceneObject passLvPanel { get; set; } = null!;
    [Child("passLvPanel/Card/Home")] public Button closePassLevelBtn { get; set; } = null!;
    [Child("passLvPanel/Card/Text")] public Label completeText { get; set; } = null!;

    private static DungonManager Dungeon => DungonManager.Instance;
    private static Player Player => Player.instance;

    protected override void OnCreated()
    {
        backBtn.Clicked += () => QuitToMain(UIBtnType.BtnTargetPractice);
        closePassLevelBtn.Clicked += () => QuitToMain(UIBtnType.BtnTargetPractice);
        btnTalent.Clicked += () => QuitToMain(UIBtnType.BtnTalent);
        openTipsBtn.Clicked += () => ShowTips(true);
        closeTipsBtn.Clicked += () => ShowTips(false);
        BindGuns();
        BindBox();
        EventBus.AddListener<int, int>(REFRESH_DUNGON_CELL, OnRefreshDungonCell, permanent: true);
        EventBus.AddListener(REFRESH_DUNGON_OWN_BULLETS, ResetOwnGunBullets, permanent: true);
        EventBus.AddListener<int>(ADD_DUNGON_OWN_GUN, AddOwnGun, permanent: true);
        EventBus.AddListener(SHOW_WEAPON_CONTENT, ShowWeaponContent, permanent: true);
        mCostPoint = Player.NextTalentDraw?.costPoint ?? 0;
        cellTemplate.Active = btnTalent.Object.Active = tips.Active = passLvPanel.Active = false;
        (dungonTips.Text, completeText.Text) = (Texts.GetLanguage(RulesText), Texts.GetLanguage(PassedText));
    }

    protected override void OnDestroyed()
    {
        EventBus.RemoveListener<int, int>(REFRESH_DUNGON_CELL, OnRefreshDungonCell);
        EventBus.RemoveListener(REFRESH_DUNGON_OWN_BULLETS, ResetOwnGunBullets);
        EventBus.RemoveListener<int>(ADD_DUNGON_OWN_GUN, AddOwnGun);
        EventBus.RemoveListener(SHOW_WEAPON_CONTENT, ShowWeaponContent);
    }

    protected override void OnStart()
    {
        textGolds.RefreshCurrency(Player.dollars);
        textTalentPoint.RefreshCurrency(Player.GetTalentPoint());
        int won = Player.GetLastDungonLevelCellInfoID();
        Player.SetLastDungonLevelCellInfoID(0);
        bool isOver = DungonManager.SecondsLeft == 0;
        // Who won in the last minute still gets what the boss of the old map leaves.
        Dungeon.BuildDungon(refresh: false);
        BossAward? award = won > 0 ? Dungeon.GenerateBossAward(won) : null;
        int level = Dungeon.GetLevelIDByInfoID(won), before = Player.GetDungonStandInfoID();
        if (isOver)
        {
            // Its last boss leads to the next map all the same.
            if (won > 0)
                Player.SetDungonPassedCells(won);
            Dungeon.BuildDungon(refresh: true);
        }
        if (DungonManager.IsPassFinalBoss())
        {
            ShowPassed();
            return;
        }
        ShowAll();
        if (won < 1)
            return;
        if (!isOver)
        {
            Dungeon.FinishBattleLevelCell(won);
            OnRefreshDungonCell(won, before);
        }
        if (award is not null)
            OpenBoxCanvas(award);
        else if (!isOver && cellDict.GetValueOrDefault(won) is { } view)
            FlyAward(DungonLevelAward.ParseLevelAward(DataManager.Instance.csvData.GetLevelByID(level)), view);
    }

    protected override void Tick()
    {
        btnTalent.Object.Active |= mCostPoint > 0 && Player.GetTalentPoint() >= mCostPoint;
        TickDrag();
        if (passLvPanel.Active || DungonManager.SecondsLeft is var left && left == shownLeft)
            return;
        if (left == 0)
        {
            RefreshAllUI();
            left = DungonManager.SecondsLeft;
        }
        shownLeft = left;
        expiredTime.Text = string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(LeftText, "Expirte Time:{0}"), Utils.ParseTimeSeconds(left, hasSecond: true));
    }

    public void Escape()
    {
        if (tips.Active)
            ShowTips(false);
        else if (boxCanvas.Active)
            OnPressOpenBoxBtn();
        else if (!CloseWeapons())
            QuitToMain(UIBtnType.BtnTargetPractice);
    }

    /// <summary>A new map, while the player looks at the old one.</summary>
    private void RefreshAllUI()
    {
        Dungeon.BuildDungon(refresh: true);
        CloseBox();
        ShowAll();
    }

    private void ClearCell()
    {
        foreach (DungonCellController view in cellDict.Values)
            view.Object.Destroy();
        cellDict.Clear();
    }

    private void ShowAll()
    {
        ShowOwnGun();
        ClearCell();
        cellParent.Rect!.SizeDelta = cellParent.Rect.SizeDelta with { Y = Dungeon.bgHeight };
        foreach (DungonCell cell in Dungeon.GetDungonDict().Values)
        {
            DungonCellController view = cellTemplate.Instantiate(cellParent).Require<DungonCellController>();
            view.Object.Active = true;
            view.InitData(cell);
            cellDict.Add(cell.infoID, view);
        }
        ShowWays();
        CaculateStandIndexPos();
    }

    private void ShowWays()
    {
        foreach (SceneObject way in ways.Values)
            way.Destroy();
        ways.Clear();
        foreach (DungonCell cell in Dungeon.GetDungonDict().Values)
            foreach (int id in cell.linkCellIndex)
                if (Dungeon.GetDungonDict().GetValueOrDefault(id) is { } next)
                    ways.Add((cell.infoID, id), MakeWay(cell.pos, next.pos));
    }

    private SceneObject MakeWay(Vector3 from, Vector3 to)
    {
        SceneObject way = new("Way", Step.Parent);
        way.Add<UiRect>().Place = Step.Parent!.Rect!.Place;
        for (int i = 0; i < Steps; i++)
        {
            Vector3 place = Vector3.Lerp(from, to, float.Lerp(AroundCell, 1 - AroundCell, i / (Steps - 1f)));
            SceneObject step = Step.Instantiate(way);
            step.Active = true;
            step.Rect!.Anchored = new Vector2(place.X, place.Y);
        }
        return way;
    }

    private void CloseWays(int cell)
    {
        foreach (var (way, steps) in ways)
            if (way.From == cell || way.To == cell)
            {
                ways.Remove(way);
                steps.Destroy();
            }
    }

    /// <summary>The flag goes there first; then the ways open and close.</summary>
    private void OnRefreshDungonCell(int target, int before)
    {
        if (cellDict.GetValueOrDefault(target) is not { } goal || cellDict.GetValueOrDefault(before) is not { } start)
            return;
        goal.HideCellInfo();
        start.StandFlagMove(goal.GetStandFlagPos(), () =>
        {
            Dungeon.MoveTo(target, before, (id, cell) =>
            {
                if (cellDict.GetValueOrDefault(id) is not { } view)
                    return;
                if (cell is null)
                    ShowBrokenCell(id, view);
                else
                    view.RefreshCell(cell);
            });
            start.RefreshCell(start.GetCell());
            goal.RefreshCell(goal.GetCell());
        });
    }

    private void ShowBrokenCell(int id, DungonCellController view)
    {
        cellDict.Remove(id);
        CloseWays(id);
        view.BrokenCell();
    }

    private void ShowTips(bool isOpen)
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        tips.Active = isOpen;
    }

    private void ShowPassed()
    {
        passLvPanel.Active = true;
        expiredTime.Object.Parent!.Active = false;
    }

    private void QuitToMain(UIBtnType screen)
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        Object.Destroy();
        UIBookMarkPanel.Open()?.OnInitByType(screen);
    }
}
