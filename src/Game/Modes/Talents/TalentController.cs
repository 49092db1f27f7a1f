/*
 * Sells talent draws and plays the light that reveals them. OnPressBtn picks the talent, stores it
 * and takes the points at once, then sets target; from there Tick moves the light until it stops
 * on that cell. ShowTalentResult presents the old and new level, and OnPressResult unlocks the
 * button and refreshes the price. The animation thus decides nothing, and the draw button stays
 * locked until the result is confirmed.
 */
using System.Globalization;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Popups;
using Windage.Ui.Widgets;

namespace Windage.Modes.Talents;

/// <summary>Talents are drawn for points from the dungeon: a light runs over them and stops on the one that grows. Some grow more often than others.</summary>
public sealed class TalentController : Component, IPointerClick
{
    private const int OverallText = 43001, AllMaxText = 43002;

    /// <summary>Seconds: from cell to cell, and until the light may slow down.</summary>
    private const float Step = 0.1f, mDuring = 2;

    private readonly List<TalentSkillController> cells = [];
    /// <summary>
    /// A target of -1 means that no light runs. A slowSteps of -1 means full speed, a positive
    /// value counts the slow steps left, and 0 means that the light has arrived.
    /// </summary>
    private int mCostPoint, mCurDrawID, target = -1, lit, slowSteps = -1;
    private float wait, run;

    [Child("Top/Gold/Value")] public UICurrencyTextChange Gold { get; set; } = null!;
    [Child("Top/Points/Value")] public UICurrencyTextChange Points { get; set; } = null!;
    [Child] public Label Overall { get; set; } = null!;
    [Child("Cells")] public SceneObject skills { get; set; } = null!;
    [Child] public Button Draw { get; set; } = null!;
    [Child("Draw/Text")] public Label Cost { get; set; } = null!;
    [Child] public SceneObject More { get; set; } = null!;
    [Child("More/Text")] public Label MoreText { get; set; } = null!;
    [Child] public SceneObject Result { get; set; } = null!;
    [Child("Result/Card/Icon")] public Image ResultIcon { get; set; } = null!;
    [Child("Result/Card/Before")] public Label Before { get; set; } = null!;
    [Child("Result/Card/After")] public Label After { get; set; } = null!;
    [Child("Result/Card/Text")] public Label ResultText { get; set; } = null!;
    [Child("Result/Card/Ok")] public Button Ok { get; set; } = null!;

    private static Player Player => Player.instance;
    private static TableData Tables => DataManager.Instance.csvData;

    protected override void OnCreated()
    {
        Draw.Clicked += OnPressBtn;
        Ok.Clicked += OnPressResult;
        Result.Active = false;
    }

    protected override void OnStart()
    {
        foreach (TalentDefine talent in Tables.Talent)
        {
            // Cells are matched to talents by position, so there must be a child for each row of
            // the table.
            TalentSkillController cell = skills.Child(cells.Count).Require<TalentSkillController>();
            cell.InitData(talent);
            cells.Add(cell);
        }
        RefreshUI();
    }

    /// <summary>Beside all buttons.</summary>
    public void OnPointerClick(in Pointer pointer) => EventBus.Broadcast(TalentSkillController.HIDE_TALENT_TIPS, 0);

    private void RefreshUI()
    {
        int draws = Player.GetDrawTalentCount();
        Overall.Text = draws == 0 ? "" : string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(OverallText, "Overall Level:{0}"), draws);
        Gold.RefreshCurrency(Player.dollars);
        Points.RefreshCurrency(Player.GetTalentPoint());
        GetCostPoint();
        Cost.SetNumber(mCostPoint);
        // With a price of 10 and 7 points, 3 are missing and the hint appears.
        int missing = mCostPoint - Player.GetTalentPoint();
        More.Active = missing > 0;
        MoreText.Text = $"{missing}";
    }

    private void GetCostPoint()
    {
        // Without a next row, the last price and draw id stay in force.
        if (Player.NextTalentDraw is { } row)
            (mCurDrawID, mCostPoint) = (row.ID, row.costPoint);
    }

    /// <summary>What is drawn is the player's before the light runs.</summary>
    public void OnPressBtn()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        List<TalentDefine> open = [.. Tables.Talent.Where(static talent => Player.GetTalentSkills(talent.ID) < talent.maxLevel)];
        if (open.Count == 0)
        {
            AlertTips.ShowTips(Texts.GetLanguage(AllMaxText, "You All talent is Max level!"));
            return;
        }
        // Too few points lead to the dungeon instead: its canvas opens and this panel is
        // destroyed, with nothing drawn.
        if (Player.GetTalentPoint() < mCostPoint)
        {
            ModeLinks.Instance.Reports.OnEnterDungeon("DungeonDoor", Player.GetDungonRound());
            Object.World.Scenes.FindComponent<UIBookMarkPanel>()?.Object.Destroy();
            Resources.Load<Template>("Prefabs/UI/DungonCanvas")?.Instantiate();
            Object.Destroy();
            return;
        }
        // Drawn with the id and price that RefreshUI fetched, so the player pays what the button
        // shows although the draw count changes in between.
        int drawn = GetRandomTalent(open);
        Player.AddTalentSkills(drawn);
        Player.AddDrawTalentCount();
        Player.SetTalentPoint(Player.GetTalentPoint() - mCostPoint);
        ModeLinks.Instance.Reports.OnTalentDrawCount(Player.GetDrawTalentCount(), drawn);
        Draw.Interactable = false;
        target = cells.FindIndex(cell => cell.GetTalentData()?.ID == drawn);
        (run, wait, slowSteps) = (0, 0, -1);
    }

    /// <summary>By weight; those without one only when no other can grow.</summary>
    private int GetRandomTalent(List<TalentDefine> open)
    {
        (int Id, int Weight)[] rates = [.. (Tables.TalentNum.Get(mCurDrawID)?.skillRates ?? []).Select(static text => Utils.Numbers(text))
            .Where(rate => rate.Length == 2 && open.Exists(talent => talent.ID == rate[0])).Select(static rate => (rate[0], rate[1]))];
        // Entries that are not a pair of numbers, or whose talent is full, are gone by now. With
        // weights 3 and 1, a roll of 2 falls below zero at the first and a roll of 3 at the
        // second. Without any rates the loop is skipped and Pick chooses among the open talents.
        int left = World.Current.Dice.Range(0, rates.Sum(static rate => rate.Weight));
        foreach (var (id, weight) in rates)
            if ((left -= weight) < 0)
                return id;
        return World.Current.Dice.Pick(open).ID;
    }

    protected override void Tick()
    {
        if (target < 0)
            return;
        // Unscaled time keeps the light moving whatever the game's time scale is.
        run += Time.UnscaledDelta;
        if ((wait -= Time.UnscaledDelta) > 0)
            return;
        // Slowing starts on the target itself and lasts one step per cell, so the full lap ends
        // there again.
        if (slowSteps < 0 && run > mDuring && lit == target)
            slowSteps = cells.Count;
        // Checked before the countdown, so the last and longest wait passes before the result
        // appears.
        if (slowSteps == 0)
        {
            ShowTalentResult();
            return;
        }
        if (slowSteps > 0)
            slowSteps--;
        // Each slow step waits 0.1 seconds longer: with 12 cells the waits grow from 0.2 to 1.3
        // seconds.
        wait = slowSteps < 0 ? Step : Step * (1 + cells.Count - slowSteps);
        SelectOneCell();
    }

    /// <summary>The light goes one on.</summary>
    private void SelectOneCell()
    {
        // Wraps round after the last cell; the next draw goes on from where the light stopped.
        lit = (lit + 1) % cells.Count;
        for (int i = 0; i < cells.Count; i++)
            cells[i].ShowSelectEffect(i == lit);
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
    }

    private void ShowTalentResult()
    {
        TalentSkillController cell = cells[target];
        // Stops Tick from moving the light again.
        target = -1;
        cell.ShowSelectEffect(false);
        // The cell still holds the old level, though Player has had the new one since the click;
        // RefreshLevelInfo must therefore come between the two labels.
        Before.SetNumber(cell.level);
        cell.RefreshLevelInfo();
        After.SetNumber(cell.level);
        (ResultText.Text, ResultIcon.Sprite) = (cell.TipText.Text, cell.Icon.Sprite);
        Result.Active = true;
    }

    private void OnPressResult()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        Result.Active = false;
        Draw.Interactable = true;
        // Points, price and draw count are redrawn here, after the result has been seen.
        RefreshUI();
    }
}
