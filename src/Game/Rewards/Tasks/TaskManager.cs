/*
 * Draws, tracks and pays tasks. Init fills the two lists from Player once tasks are open.
 * UpdateTaskPrograss then matches each event against the tasks under way, raises their counts,
 * marks full ones as claimable, queues a tip and saves. FinishTask accepts only claimable tasks
 * and pays points and gold. The lists are replaced whenever GetDailyTask or GetMainTask runs, and
 * TaskPanel works on those same list objects.
 */
using System.Globalization;

namespace Windage.Rewards.Tasks;

/// <summary>
/// The player's tasks: three new ones each day, of three kinds, and the main ones, which open one after another and stay. They are the very
/// records of the profile.
/// </summary>
public sealed class TaskManager : Singleton<TaskManager>
{
    public const int OpenTaskLevel = 3, TaskDailyMaxNum = 3;
    private const int TaskCompleteTextID = 80006;

    private enum UnLockTaskType { None, Level, Gun, Task }

    private List<TaskData> mDailyTaskList = [], mMainTaskList = [];
    /// <summary>
    /// Set by the first Init that finds tasks open. Until then an event triggers Init itself, so
    /// progress does not depend on the panel having been shown.
    /// </summary>
    private bool isLoaded;

    private static TableData Tables => DataManager.Instance.csvData;
    private static Player Player => Player.instance;
    private static int MaxLevel => PlayerProxy.Instance.maxlevel;

    public static bool IsOpenTask => StateLinks.Instance.Switches.IsOpenTask && MaxLevel >= OpenTaskLevel;

    /// <summary>Takes up what is open by now. What happens from here on counts.</summary>
    public void Init()
    {
        if (!IsOpenTask)
            return;
        isLoaded = true;
        GetDailyTask();
        GetMainTask();
    }

    /// <summary>Draws new ones on a new day, done or not.</summary>
    public List<TaskData> GetDailyTask()
    {
        // The draw comes before the read, so the list returned below already belongs to the new
        // day.
        if (Player.IsDailyTaskOverTime())
            Player.RefreshDailyTask(DrawDailyTasks());
        return mDailyTaskList = Player.GetDailyTaskData();
    }

    public List<TaskData> GetMainTask()
    {
        // Each call offers the profile a fresh record for every main row open now, then reads back
        // what the profile holds. Calling it again after a claim lets a row that waited for that
        // task appear.
        Player.RefreshMainTask([.. Tables.Task.Where(static row => row.TaskType == (int)TaskTab.Main && ShowTask(row)).Select(Begin)]);
        return mMainTaskList = Player.GetMainTaskData();
    }

    /// <summary>None when what is open makes no three kinds.</summary>
    private static List<TaskData> DrawDailyTasks()
    {
        // Rows are grouped by condition, so the three tasks drawn below never share one. A kind
        // with ten rows is as likely to be drawn as a kind with one.
        List<List<TaskDefine>> kinds = [.. Tables.Task.Where(static row => row.TaskType == (int)TaskTab.Daily && ShowTask(row)).GroupBy(static row => row.TaskCondition).Select(static kind => kind.ToList())];
        return kinds.Count < TaskDailyMaxNum ? [] : [.. Utils.RandomSortList(kinds).Take(TaskDailyMaxNum).Select(static kind => Begin(World.Current.Dice.Pick(kind)))];
    }

    /// <summary>
    /// ConditionParam2 is copied into the record as the target count, while ConditionParam1 stays
    /// in the table and is looked up again for each event.
    /// </summary>
    private static TaskData Begin(TaskDefine row) =>
        new() { TaskID = row.ID, TaskState = (int)TaskState.TaskPrograss, TaskPoint = row.TaskPoint, TaskConditionNum = row.ConditionParam2 };

    /// <summary>
    /// A row whose UnlockParam1 is 0 or less is open whatever its unlock kind, and so is one of a
    /// kind not listed here.
    /// </summary>
    private static bool ShowTask(TaskDefine row) => row.UnlockParam1 <= 0 || (UnLockTaskType)row.UnlockTask switch
    {
        UnLockTaskType.Level => MaxLevel >= row.UnlockParam1,
        UnLockTaskType.Gun => Player.IsOwnWeapon(row.UnlockParam1),
        UnLockTaskType.Task => Player.IsMainTaskDone(row.UnlockParam1),
        _ => true,
    };

    /// <summary>Something happened that a task may count.</summary>
    public void UpdateTaskPrograss(TaskConditionType condition, int param1)
    {
        if (!IsOpenTask)
            return;
        // Renewing before counting makes the first event of a new day count towards that day's
        // tasks and not the expired ones.
        if (!isLoaded || Player.IsDailyTaskOverTime())
            Init();
        bool isChanged = false;
        // The spread builds a separate array of references: the walk does not depend on the lists,
        // yet changes reach the records themselves.
        foreach (TaskData task in (ReadOnlySpan<TaskData>)[.. mDailyTaskList, .. mMainTaskList])
        {
            // The tests run from left to right, so Counts is reached only with a row that exists
            // and matches. Past this line, more is at least 1.
            if (task.TaskState != (int)TaskState.TaskPrograss || Tables.Task.Get(task.TaskID) is not { } row || row.TaskCondition != (int)condition || Counts(row, condition, param1) is var more && more <= 0)
                continue;
            isChanged = true;
            // Progress stops at the target: 8 of 10 with 5 more gives 10, not 13.
            task.TaskPrograssNum = Math.Min(task.TaskPrograssNum + more, task.TaskConditionNum);
            if (task.TaskPrograssNum < task.TaskConditionNum)
                continue;
            task.TaskState = (int)TaskState.TaskCanFinish;
            TaskOverTipControl.Instance.AddTip(string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(TaskCompleteTextID), GetTaskConditionInfo(row)));
        }
        // One save covers all the tasks this event moved, and an event that moved none writes
        // nothing.
        if (isChanged)
            Player.SaveInfo();
    }

    /// <summary>
    /// Turns an event into the amount to add. Sums of gold, stars and crowns add param1 itself;
    /// plain occurrences add 1 and ignore param1, which is why OwnWeaponNum may be sent with 0. The
    /// remaining kinds add 1 only if param1 equals the row's ConditionParam1: a row for level 5
    /// ignores level 6, and a row with 0 there never advances.
    /// </summary>
    private static int Counts(TaskDefine row, TaskConditionType condition, int param1) => condition switch
    {
        TaskConditionType.GetGoldNum or TaskConditionType.UseGoldNum or TaskConditionType.StarNum or TaskConditionType.CrownNum => param1,
        TaskConditionType.KillWithBullet => param1 <= row.ConditionParam2 ? 1 : 0,
        TaskConditionType.HitHoney or TaskConditionType.WatchRollerAD or TaskConditionType.CostBullet or TaskConditionType.OwnWeaponNum or TaskConditionType.KillAnyone
            or TaskConditionType.HitAnyoneHeart or TaskConditionType.PassAnyLevel => 1,
        _ => row.ConditionParam1 >= 1 && row.ConditionParam1 == param1 ? 1 : 0,
    };

    /// <summary>The task in words.</summary>
    public static string GetTaskConditionInfo(TaskDefine row) =>
        string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(row.TaskContent), GetConditionParamStr((TaskConditionType)row.TaskCondition, row.ConditionParam1), row.ConditionParam2);

    /// <summary>
    /// Gives the first argument of the task's text; the target count is the second. A missing
    /// target or weapon yields an empty string, so the text can still be formatted.
    /// </summary>
    private static string GetConditionParamStr(TaskConditionType condition, int param1) => param1 <= 0 ? "" : condition switch
    {
        TaskConditionType.PassLevel or TaskConditionType.StarPassLevel or TaskConditionType.CrownPassLevel => param1.ToString(CultureInfo.InvariantCulture),
        TaskConditionType.Kill or TaskConditionType.HitHeart or TaskConditionType.HitAnimalPart => Texts.GetLanguage(Tables.TargetData.Get(param1)?.Describe ?? 0, ""),
        TaskConditionType.WeaponLevelUp => Tables.GetWeaponByid(param1)?.name ?? "",
        _ => "",
    };

    /// <summary>Pays it, once.</summary>
    public bool FinishTask(int taskID)
    {
        // The task must be in one of the loaded lists and claimable. Otherwise this returns before
        // any points or gold are given.
        if (Tables.Task.Get(taskID) is not { } row || !mDailyTaskList.Concat(mMainTaskList).Any(task => task.TaskID == taskID && task.TaskState == (int)TaskState.TaskCanFinish))
            return false;
        Player.FinishTask(taskID, (TaskTab)row.TaskType);
        Player.AddTaskPoint(row.TaskPoint);
        Player.SetDollars(Player.dollars + row.TaskReward, "TaskRewardEvent");
        EventBus.Broadcast("RefreshTaskRedPoint");
        return true;
    }

    /// <summary>The full length of the bar of points.</summary>
    public static int GetTaskAwardMaxPoint() => Tables.TaskAward.LastOrDefault()?.ExchangePoint ?? 0;
}
