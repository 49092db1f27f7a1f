/*
 * Keeps the player's ranking entry, the state of the ranking round, and the daily and main tasks,
 * all in the shared info. Setters store the value first and then save, since the assignment is the
 * argument of Save and so runs before it. Changes to the own entry go through ChangeOwnEntry, and
 * both task lists are reached through TasksOf and filled through AddMissing. Finishing a task and
 * adding its points are separate calls.
 */
using Google.Protobuf.Collections;

namespace Windage.Profile;

/// <summary>The two lists of tasks.</summary>
public enum TaskTab { Daily, Main }

/// <summary>How far a task is, as stored.</summary>
public enum TaskState { TaskDone, TaskPrograss, TaskCanFinish }

// The ranking and the tasks.
public sealed partial class Player
{
    /// <summary>The player's own entry, none before the first.</summary>
    public RankData? MRankData => info.MRankData;
    public void InitMRankData(RankData data) => Save(info.MRankData = data);

    /// <summary>
    /// Like the two setters below, it changes and saves nothing until InitMRankData has stored an
    /// entry.
    /// </summary>
    public void SetRankTime(int time) => ChangeOwnEntry(entry => entry.ConsumeTime = time);
    public void SetRankCountry(string countryCode) => ChangeOwnEntry(entry => entry.Country = countryCode);
    public void SetRankName(string name) => ChangeOwnEntry(entry => entry.RankingSerNum = name);

    public int RankingLv => info.RankingLv;
    public void SetRankingLv(int lv) => Save(info.RankingLv = lv);

    public int RankActRefreshTime => info.RankActRefreshTime;
    public void SetRankActRefreshTime(int time) => Save(info.RankActRefreshTime = time);

    public int StartRankTime => info.StartRankTime;
    public void SetStartRankTime(int time) => Save(info.StartRankTime = time);

    public int RankActRound => info.RankActRound;

    /// <summary>A new round begins with an empty list.</summary>
    public void SetRankActRound(int round)
    {
        // The list is emptied even when the number is that of the current round.
        info.RankDatas.Clear();
        Save(info.RankActRound = round);
    }

    public bool IsStartCurRank => info.IsStartCurRank;
    public void SetCurRankStartOrEnd(bool isStart) => Save(info.IsStartCurRank = isStart);

    /// <summary>
    /// This is the stored list itself, so a change made through it is not saved by that alone.
    /// </summary>
    public IList<RankData> RankDatas => info.RankDatas;

    public void RefreshRankDatas(List<RankData>? rankDatas)
    {
        // Null keeps the old ranking, whereas an empty list clears it.
        if (rankDatas is null)
            return;
        info.RankDatas.Clear();
        info.RankDatas.AddRange(rankDatas);
        SaveInfo();
    }

    public int RankingOrder => info.CurRankoOrder;
    public void SetRankOrder(int order) => Save(info.CurRankoOrder = order);

    public int GetTaskSumPoint() => info.TaskSumPoint;

    public int AddTaskPoint(int point)
    {
        // Zero and negative points leave the sum alone; the caller gets the current sum either
        // way.
        if (point > 0)
            Save(info.TaskSumPoint += point);
        return info.TaskSumPoint;
    }

    /// <summary>Waits for the next save.</summary>
    public void UpdateTaskPrograss(TaskData td, TaskTab taskType)
    {
        // Only the progress number is copied, not the state, and a task that is not in the list is
        // ignored.
        if (TasksOf(taskType).TryGetValue(td.TaskID, out TaskData? task))
            task.TaskPrograssNum = td.TaskPrograssNum;
    }

    public int FinishTask(int taskID, TaskTab taskType)
    {
        MapField<int, TaskData> tasks = TasksOf(taskType);
        // An unknown task is added as already done. Its TaskConditionNum is not set here, so the
        // progress copied below is that field's initial value.
        if (!tasks.TryGetValue(taskID, out TaskData? task))
            tasks[taskID] = task = new TaskData { TaskID = taskID };
        task.TaskPrograssNum = task.TaskConditionNum;
        Save(task.TaskState = (int)TaskState.TaskDone);
        return info.TaskSumPoint;
    }

    public void RefreshDailyTask(List<TaskData> tasks)
    {
        // Yesterday's tasks go with their progress, so that AddMissing takes in the new ones even
        // under the same IDs. The day stored last makes IsDailyTaskOverTime false until the day
        // changes.
        info.TaskDailyDict.Clear();
        AddMissing(info.TaskDailyDict, tasks);
        Save(info.TaskDailyRefreshTime = Utils.timestampDay);
    }

    public void RefreshMainTask(List<TaskData> tasks)
    {
        // Known main tasks keep their progress and state; only new IDs come in.
        AddMissing(info.TaskMainDict, tasks);
        SaveInfo();
    }

    public bool IsDailyTaskOverTime() => Utils.timestampDay != info.TaskDailyRefreshTime;

    /// <summary>
    /// The list is new but holds the stored tasks themselves, so changing one changes the profile.
    /// </summary>
    public List<TaskData> GetDailyTaskData() => [.. info.TaskDailyDict.Values];
    public List<TaskData> GetMainTaskData() => [.. info.TaskMainDict.Values];

    /// <summary>
    /// All is true for an empty list, hence the count: no tasks does not mean all done.
    /// </summary>
    public bool IsDailyTaskAllDone() => info.TaskDailyDict.Count > 0 && info.TaskDailyDict.Values.All(task => Is(task, TaskState.TaskDone));
    public bool IsMainTaskDone(int taskID) => info.TaskMainDict.TryGetValue(taskID, out TaskData? task) && Is(task, TaskState.TaskDone);
    public bool IsDailyTaskRedPoint() => info.TaskDailyDict.Values.Any(task => Is(task, TaskState.TaskCanFinish));
    public bool IsMainTaskRedPoint() => info.TaskMainDict.Values.Any(task => Is(task, TaskState.TaskCanFinish));

    public int GetTaskAwardState(int boxID)
    {
        // The first question about a box also stores 0 for it, the same value that the failed
        // lookup leaves in state.
        if (!info.TaskAwardDict.TryGetValue(boxID, out int state))
            Save(info.TaskAwardDict[boxID] = 0);
        return state;
    }

    public void UpdateTaskAwardState(int boxID, int state) => Save(info.TaskAwardDict[boxID] = state);

    private MapField<int, TaskData> TasksOf(TaskTab tab) => tab == TaskTab.Daily ? info.TaskDailyDict : info.TaskMainDict;

    private static bool Is(TaskData task, TaskState state) => task.TaskState == (int)state;

    private static void AddMissing(MapField<int, TaskData> known, List<TaskData> tasks)
    {
        // Add throws on a key that exists, so the check also lets the first of two tasks with the
        // same ID win.
        foreach (TaskData task in tasks)
            if (!known.ContainsKey(task.TaskID))
                known.Add(task.TaskID, task);
    }

    private void ChangeOwnEntry(Action<RankData> change)
    {
        if (info.MRankData is not { } entry)
            return;
        change(entry);
        SaveInfo();
    }
}
