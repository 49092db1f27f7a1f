/*
 * Runs the task page: a strip of award boxes over a list that switches between daily and main
 * tasks. OnStart loads the tasks, picks a tab, builds the boxes once and fills the list.
 * ShowTaskList rebuilds the cells at each switch and claim. A claim comes from a cell through
 * OnTaskFinish, which moves the bar, opens the boxes now due and redraws the list. The enter
 * button goes through OnTaskEnter, which leads to the arsenal or to a level.
 */
using System.Globalization;
using Windage.Rewards.Weapons;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Menus.Popups;

namespace Windage.Rewards.Tasks;

/// <summary>The tasks of the day and the main ones, and above them the boxes that their points open.</summary>
public sealed class TaskPanel : PrizePage
{
    private const string Cell = "Unpack/TaskCell", AwardCell = "Unpack/TaskAwardCell";
    private const float FillTime = 0.6f;
    private const int PointsText = 80014, AllDoneText = 80015, LockedText = 80024;

    /// <summary>
    /// Filled once in InitTaskAward, in table order, and walked after each claim to find the boxes
    /// now due.
    /// </summary>
    private readonly List<TaskAwardCellCtrl> mTaskAwardCells = [];
    private TaskTab tab;

    [Child("Page/Tabs/Daily")] public Toggle Daily { get; set; } = null!;
    [Child("Page/Tabs/Main")] public Toggle Main { get; set; } = null!;
    [Child("Page/List/Content")] public SceneObject mTaskParent { get; set; } = null!;
    [Child("Page/mTips")] public Label mTips { get; set; } = null!;
    [Child("Page/Strip/mCurSumPointNum/Value")] public Label mCurSumPointNum { get; set; } = null!;
    [Child("Page/Strip/mPointSlider/Fill")] public Image mPointSlider { get; set; } = null!;
    [Child("Page/Strip/mTaskAwardParent")] public SceneObject mTaskAwardParent { get; set; } = null!;

    private static TableData Tables => DataManager.Instance.csvData;
    private static int MaxLevel => PlayerProxy.Instance.maxlevel;

    protected override void OnStart()
    {
        base.OnStart();
        TaskManager.Instance.Init();
        // Main opens first if the daily tasks are all done or a main task shows its red point,
        // even while daily ones are unfinished.
        bool opensMain = Player.instance.IsDailyTaskAllDone() || Player.instance.IsMainTaskRedPoint();
        (Daily.IsOn, Main.IsOn) = (!opensMain, opensMain);
        // Attached after the toggles are set, so that setting them does not build the list; the
        // call at the end of OnStart does. Only Daily is heard, and its state decides between both
        // tabs.
        Daily.Changed += _ => ShowTaskList(Daily.IsOn ? TaskTab.Daily : TaskTab.Main);
        InitTaskAward();
        ShowTaskList(opensMain ? TaskTab.Main : TaskTab.Daily);
    }

    public void ShowTaskList(TaskTab chosen)
    {
        tab = chosen;
        List<TaskData> tasks = tab == TaskTab.Main ? TaskManager.Instance.GetMainTask() : TaskManager.Instance.GetDailyTask();
        // Sorts in place the very list that TaskManager holds, so its order there changes too.
        tasks.Sort(new TaskComparer());
        mTips.Text = tab == TaskTab.Daily && Player.instance.IsDailyTaskAllDone() ? Texts.GetLanguage(AllDoneText) : "";
        // The copy keeps the walk steady while the children are being destroyed.
        foreach (SceneObject old in mTaskParent.Children.ToArray())
            old.DestroyNow();
        foreach (TaskData task in tasks)
        {
            // A task whose row is no longer in the table gets no cell, though its record stays in
            // the list.
            if (Tables.Task.Get(task.TaskID) is not { } row)
                continue;
            TaskCellCtrl cell = Resources.Load<Template>(Cell)!.Instantiate(mTaskParent).Require<TaskCellCtrl>();
            cell.InitData(task, row);
            (cell.Enter, cell.Finished) = (OnTaskEnter, OnTaskFinish);
        }
        Daily.Object["mRedPoint"].Active = Player.instance.IsDailyTaskRedPoint();
        Main.Object["mRedPoint"].Active = Player.instance.IsMainTaskRedPoint();
    }

    // ---- the boxes

    private void InitTaskAward()
    {
        foreach (TaskAwardDefine row in Tables.TaskAward)
        {
            TaskAwardCellCtrl box = Resources.Load<Template>(AwardCell)!.Instantiate(mTaskAwardParent).Require<TaskAwardCellCtrl>();
            box.InitData(row);
            mTaskAwardCells.Add(box);
        }
        mCurSumPointNum.SetNumber(Player.instance.GetTaskSumPoint());
        mPointSlider.Amount = Filled();
    }

    /// <summary>The bar reaches each box with the points that open it; the boxes stand side by side, however many points lie between them.</summary>
    private static float Filled()
    {
        // Every box takes an equal share of the bar, and points fill the share between two boxes
        // evenly. With boxes at 20, 50 and 100 and 35 points, one is passed and 15 of 30 points
        // lie towards the next: (1 + 0.5) / 3 = 0.5. Rows must rise in ExchangePoint, since the
        // first one not reached ends the walk.
        int points = Player.instance.GetTaskSumPoint(), before = 0, passed = 0;
        foreach (TaskAwardDefine row in Tables.TaskAward)
        {
            if (points < row.ExchangePoint)
                return (passed + (points - before) / (float)(row.ExchangePoint - before)) / Tables.TaskAward.Count;
            (before, passed) = (row.ExchangePoint, passed + 1);
        }
        return 1;
    }

    /// <summary>
    /// Runs after TaskManager has paid, so the points read here include this task. The list is
    /// rebuilt last: that destroys the cell whose button raised this call, and fetches tasks the
    /// claim has unlocked.
    /// </summary>
    private void OnTaskFinish(TaskDefine task)
    {
        RewardLinks.Instance.Reports.TaskGetReward(task.ID, task.TaskType, task.TaskType == (int)TaskTab.Main ? MaxLevel : 0);
        StateLinks.Instance.ShowTips(string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(PointsText), task.TaskPoint));
        SoundManager.Instance.Play(GlobalConstans.UI_LEVELUP);
        UpdatePointSlider();
        RefreshPurse();
        OpenTaskAwardPanel();
        ShowTaskList(tab);
    }

    private void UpdatePointSlider()
    {
        mCurSumPointNum.SetNumber(Player.instance.GetTaskSumPoint());
        // Starts from where the bar stands now, so a second claim during the movement carries on
        // without a jump back.
        Tween.Value(mPointSlider.Amount, Filled(), FillTime, share => mPointSlider.Amount = share, mPointSlider.Object);
    }

    /// <summary>What the points have opened: a weapon is presented, gold flies to the purse.</summary>
    private void OpenTaskAwardPanel()
    {
        // One claim can open several boxes. Each new weapon gets its own panel, while gold from
        // all boxes gathers in TempCoins and flies once, from the last gold box.
        SceneObject? paid = null;
        foreach (TaskAwardCellCtrl box in mTaskAwardCells)
            if (box.RefreshAwardState(out int weapon))
            {
                if (weapon > 0)
                    RewardWeaponPanel.Open()?.OnInitDirectWithTask(weapon);
                else
                    paid = box.Object;
            }
        if (paid is not null)
            Currency.PlayCurrencyAni(paid.Rect!.ScreenPoint);
    }

    // ---- the ways out

    /// <summary>To where the task can be done.</summary>
    private void OnTaskEnter(TaskDefine task)
    {
        RewardLinks.Instance.Reports.TaskOnQuickJump(task.ID);
        TaskConditionType condition = (TaskConditionType)task.TaskCondition;
        // These are done in the arsenal, not in a level. Only WeaponLevelUp names a weapon to open
        // it at; the other two pass null.
        if (condition is TaskConditionType.WeaponLevelUp or TaskConditionType.UseGoldNum or TaskConditionType.OwnWeaponNum)
        {
            OnCloseTaskPanel();
            World.Current.Scenes.FindComponent<UIBookMarkPanel>()?.OpenArsenal(condition == TaskConditionType.WeaponLevelUp ? Tables.GetWeaponByid(task.ConditionParam1) : null);
            return;
        }
        int level = condition switch
        {
            TaskConditionType.Kill or TaskConditionType.HitHeart or TaskConditionType.KillWithBullet or TaskConditionType.HitAnimalPart => LookupLevelID(task.ConditionParam1),
            TaskConditionType.HitHoney or TaskConditionType.PassLevel or TaskConditionType.StarPassLevel or TaskConditionType.CrownPassLevel => task.ConditionParam1,
            _ => GetNextLevelID(),
        };
        GotoLevel(level);
    }

    private void GotoLevel(int level)
    {
        // LookupLevelID gives 0 when no level has the animal; the page then stays open and nothing
        // happens.
        if (level < 1)
            return;
        // The level after MaxLevel is open as well. With MaxLevel 7, level 8 can be entered, while
        // 9 only shows the locked tip and leaves the page standing.
        if (level > MaxLevel + 1)
        {
            StateLinks.Instance.ShowTips(string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(LockedText), level));
            return;
        }
        OnCloseTaskPanel();
        ToEvaluate.OnChoise(level);
    }

    /// <summary>
    /// Falls back to MaxLevel when the table has no level after it, so the last level is offered
    /// again.
    /// </summary>
    private static int GetNextLevelID() => Tables.ChallengeData.Has(MaxLevel + 1) ? MaxLevel + 1 : MaxLevel;

    /// <summary>The farthest open level with that animal, else the first to come; 0 for none.</summary>
    private static int LookupLevelID(int animal)
    {
        List<int> levels = [.. Tables.Level.Where(row => row.gameType == (int)GameType.Common && row.assignBeast.Contains(animal)).Select(static row => row.ID)];
        // With MaxLevel 7, levels 3, 8 and 12 give 8, while 10 and 12 give 10. The inner Min is
        // worked out even when an open level exists, so it needs its own default of 0: Min of an
        // empty sequence of numbers throws.
        return levels.Where(static id => id <= MaxLevel + 1).DefaultIfEmpty(levels.Where(static id => id > MaxLevel + 1).DefaultIfEmpty(0).Min()).Max();
    }

    /// <summary>To the map, and no farther.</summary>
    public override void Escape() => OnCloseTaskPanel();

    /// <summary>
    /// Unlike Escape, this goes on to the next level after closing.
    /// </summary>
    protected override void Leave()
    {
        OnCloseTaskPanel();
        ToEvaluate.OnChoise(GetNextLevelID());
    }

    private void OnCloseTaskPanel()
    {
        Object.Destroy();
        World.Current.Scenes.FindComponent<GameBGView>()?.Refresh();
    }
}
