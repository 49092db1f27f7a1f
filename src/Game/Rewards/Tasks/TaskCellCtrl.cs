/*
 * Draws one task row and passes its two buttons on. TaskPanel instantiates the cell, calls
 * InitData and then sets Enter and Finished. The click handlers are attached once at creation and
 * read mData and the callbacks only when pressed. A claim goes to TaskManager first, and the panel
 * hears of it only if that succeeded.
 */
namespace Windage.Rewards.Tasks;

/// <summary>A task in the list: how far it is, what it pays, and a button that leads to where it can be done or claims it.</summary>
public sealed class TaskCellCtrl : Component
{
    private TaskDefine mData = null!;

    [Child] public Image Icon { get; set; } = null!;
    [Child] public Label mTaskContent { get; set; } = null!;
    [Child] public Label mGoldNum { get; set; } = null!;
    [Child] public Label mTaskPoint { get; set; } = null!;
    [Child] public SceneObject mPrograssSlider { get; set; } = null!;
    [Child] public Button mBtnTaskEnter { get; set; } = null!;
    [Child] public Button mBtnTaskFinish { get; set; } = null!;
    [Child] public SceneObject mTaskDone { get; set; } = null!;

    [Hidden] public Action<TaskDefine>? Enter { get; set; }
    [Hidden] public Action<TaskDefine>? Finished { get; set; }

    protected override void OnCreated()
    {
        mBtnTaskEnter.Clicked += () => Enter?.Invoke(mData);
        mBtnTaskFinish.Clicked += () =>
        {
            // FinishTask has already paid when it returns true, so Finished is left with only
            // reports, display and the boxes. A refused claim stays silent.
            if (TaskManager.Instance.FinishTask(mData.ID))
                Finished?.Invoke(mData);
        };
    }

    public void InitData(TaskData task, TaskDefine row)
    {
        mData = row;
        Icon.Sprite = Resources.Load<Sprite>(PictureOf((TaskConditionType)row.TaskCondition));
        mTaskContent.Text = TaskManager.GetTaskConditionInfo(row);
        mTaskPoint.Text = $"{task.TaskPoint}";
        mGoldNum.Text = $"{row.TaskReward}";
        // The label's parent is switched, so whatever stands beside the number goes with it when
        // the task pays no gold.
        mGoldNum.Object.Parent!.Active = row.TaskReward > 0;
        TaskState state = (TaskState)task.TaskState;
        // The cast keeps the fraction, so 3 of 4 fills 0.75 where whole numbers would give 0. Max
        // keeps a target of 0 from dividing by zero. Outside TaskPrograss the bar is simply full.
        mPrograssSlider["Fill"].Require<Image>().Amount = state == TaskState.TaskPrograss ? task.TaskPrograssNum / (float)Math.Max(task.TaskConditionNum, 1) : 1;
        mPrograssSlider["Value"].Require<Label>().Text = $"{task.TaskPrograssNum}/{task.TaskConditionNum}";
        (mBtnTaskEnter.Object.Active, mBtnTaskFinish.Object.Active, mTaskDone.Active) = (state == TaskState.TaskPrograss, state == TaskState.TaskCanFinish, state == TaskState.TaskDone);
    }

    private static string PictureOf(TaskConditionType condition) => condition switch
    {
        TaskConditionType.GetGoldNum or TaskConditionType.UseGoldNum => "coin",
        TaskConditionType.StarNum or TaskConditionType.StarPassLevel => "star",
        TaskConditionType.CrownNum or TaskConditionType.CrownPassLevel => "crown",
        TaskConditionType.HitHeart or TaskConditionType.HitAnyoneHeart => "heart",
        TaskConditionType.CostBullet => "bullet",
        TaskConditionType.OwnWeaponNum => "rifle",
        TaskConditionType.WeaponLevelUp => "power",
        TaskConditionType.PassLevel or TaskConditionType.PassAnyLevel => "map",
        _ => "target",
    };
}
