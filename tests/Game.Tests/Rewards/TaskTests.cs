/*
 * Checks that tasks, task points and treasure boxes pay out exactly once and that the notice of a
 * finished task behaves on screen. The constructor fixes the clock, loads the tables, switches
 * tasks on and raises the level to 12 before it adds the TaskEntry object, so each test starts
 * with tasks available. Most progress is then made through Player.instance and read back from the
 * same player or from TaskManager.
 */
using Windage.Rewards.Tasks;
using Windage.Rewards.Treasures;

namespace Windage.Tests.Rewards;

/// <summary>Tasks and what their points open, and the boxes for stars and crowns.</summary>
public sealed class TaskTests : GameTest
{
    private DateTime now = new(2030, 5, 1, 12, 0, 0, DateTimeKind.Utc);

    public TaskTests()
    {
        World.Clock.UtcNow = () => now;
        DataManager.Instance.InitData();
        StateLinks.Instance.Switches = new TasksOn();
        PlayerProxy.Instance.maxlevel = 12;
        new SceneObject("Start").Add<TaskEntry>();
    }

    /// <summary>
    /// Answers true for the two switches named here; what else the interface has keeps its default.
    /// </summary>
    private sealed class TasksOn : ISwitches
    {
        public bool IsOpenTask => true;
        public bool AddGameMate => true;
    }

    /// <summary>
    /// Gives null, despite the mark that silences the compiler, when the player has no such task;
    /// one test relies on that.
    /// </summary>
    private static TaskData Find(int id) => Player.instance.GetMainTaskData().Find(task => task.TaskID == id)!;

    [Fact]
    public void WhatTheProfileTellsCountsFromTheStartAndAClaimPaysOnce()
    {
        // Nobody has opened the panel yet.
        Player.instance.SetWeaponOwn(14);
        Assert.Equal((int)TaskState.TaskCanFinish, Find(131).TaskState);
        Assert.True(TaskManager.Instance.FinishTask(131));
        Assert.False(TaskManager.Instance.FinishTask(131));
        Assert.Equal(DataManager.Instance.csvData.Task.Get(131)!.TaskPoint, Player.instance.GetTaskSumPoint());
        // Only what was claimed opens the next.
        Assert.Null(Find(132));
        // Task 132 appears only after this call. It starts at 0, so the weapon gained before is
        // not counted towards it.
        TaskManager.Instance.Init();
        Assert.Equal(0, Find(132).TaskPrograssNum);
    }

    [Fact]
    public void ATaskDoneByAHiddenPrizeIsToldOnceThePrizeIsSeen()
    {
        bool isHidden = true;
        bool IsTold() => World.Scenes.Find("TaskOverTip(Clone)") is not null;
        // The tip asks this condition again as time passes, so clearing the flag is enough to let
        // the waiting notice through.
        TaskOverTipControl.Instance.WaitWhile(() => isHidden);
        Player.instance.SetWeaponOwn(14);
        World.Run(1);
        Assert.False(IsTold());
        isHidden = false;
        World.Run(1);
        Assert.True(IsTold());
    }

    [Fact]
    public void TheWordThatATaskIsDoneStepsAsideForAButton()
    {
        TaskOverTipControl.Instance.AddTip("Done");
        World.Run(0.1f);
        UiRect word = World.Scenes.FindComponent<TaskOverTip>()!.Place;
        // The resting height, taken before there is a button, is what the rise is measured from.
        float low = word.Anchored.Y;
        SceneObject panel = new("Panel");
        panel.Add<Canvas>();
        SceneObject button = new("Button", panel);
        button.Add<Button>();
        (button.Rect!.Anchors, button.Rect.SizeDelta) = (new Vector4(0.5f, 0, 0.5f, 0), new Vector2(300, 200));
        World.Run(0.5f);
        // The button is 200 high and anchored to the bottom edge, so the notice has to rise by
        // more than 100 to make way.
        Assert.True(word.Anchored.Y > low + 100);

        // It looks out for buttons while a battle goes on.
        long before = GC.GetAllocatedBytesForCurrentThread();
        World.Run(0.5f);
        // The half second before this has already run the same code, so first-time allocations are
        // over and a steady run must add no bytes on this thread.
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void EachDayBringsThreeTasksOfThreeKinds()
    {
        // Distinct drops repeated conditions, so a count of 3 proves three different kinds and not
        // merely three tasks.
        List<int> Kinds() => [.. TaskManager.Instance.GetDailyTask().Select(static task => DataManager.Instance.csvData.Task.Get(task.TaskID)!.TaskCondition).Distinct()];
        Assert.Equal(3, Kinds().Count);
        TaskData one = TaskManager.Instance.GetDailyTask()[0];
        one.TaskPrograssNum = 1;
        // The list is asked for anew, and the sum of 1 shows that the change to the task was kept
        // rather than lost with a passing copy.
        Assert.Equal(1, TaskManager.Instance.GetDailyTask().Sum(static task => task.TaskPrograssNum));
        now += TimeSpan.FromDays(1);
        Assert.Equal((3, 0), (Kinds().Count, TaskManager.Instance.GetDailyTask().Sum(static task => task.TaskPrograssNum)));
    }

    [Fact]
    public void ABoxThatPointsOpenPaysOnceHoweverThePanelIsLeft()
    {
        Player.instance.SetWeaponOwn(14);
        int due = DataManager.Instance.csvData.TaskAward[0].ExchangeParam2;
        // Adds exactly the points that the first award asks for, so the limit itself must be
        // enough to open it.
        Player.instance.AddTaskPoint(DataManager.Instance.csvData.TaskAward[0].ExchangePoint);
        TaskPanel panel = Resources.Load<Template>("UnPack/TaskPanel")!.Instantiate().Require<TaskPanel>();
        World.Step();
        panel.Main.IsOn = true;
        int before = Player.instance.dollars;
        TaskCellCtrl cell = panel.mTaskParent.GetInChildren<TaskCellCtrl>()!;
        cell.mBtnTaskFinish.Click();
        cell.mBtnTaskFinish.Click();
        // The panel goes while the coins may still be on their way. Two clicks must still add the
        // award once, and TempCoins must come back to 0.
        panel.Object.DestroyNow();
        World.Run(2);
        Assert.Equal((before + due, 0), (Player.instance.dollars, UIManager.TempCoins));
    }

    [Fact]
    public void TheLastTreasureBoxGivesTheWeaponWhole()
    {
        foreach (TreasureBoxDefine row in DataManager.Instance.csvData.TreasureBox.OrderBy(static row => row.orderIndex))
        {
            // The same row has to stay first until its three boxes are opened; only then does the
            // next in orderIndex take its place.
            Assert.Same(row, TreaseureManager.GetFirstTreasure());
            foreach (var (index, pieces) in (ReadOnlySpan<(int, int)>)[(1, row.fragmentCount1), (2, row.fragmentCount2), (3, row.fragmentCount3)])
            {
                TreasureAwardController screen = Resources.Load<Template>("UnPack/TreasureCanvas")!.Instantiate().GetInChildren<TreasureAwardController>()!;
                screen.OpenBox(row, pieces, index);
                // The second call repeats the same box, and the screen is destroyed straight
                // after, so neither a repeat nor an early exit may spoil the count of pieces.
                screen.OpenBox(row, pieces, index);
                screen.Object.DestroyNow();
            }
            Assert.True(Player.instance.IsWeaponOwn(row.gunID), $"{row.gunID}");
        }
        Assert.Null(TreaseureManager.GetFirstTreasure());
    }
}
