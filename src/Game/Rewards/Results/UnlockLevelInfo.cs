namespace Windage.Rewards.Results;

/// <summary>A level that is marked on the way to a chest: its number, whether it runs against the clock, and whether it is won.</summary>
public sealed class UnlockLevelInfo : Component
{
    [Child("Number")] public Label text_common { get; set; } = null!;
    [Child("Timed")] public SceneObject box_btn { get; set; } = null!;
    [Child("Won")] public SceneObject btn_pass { get; set; } = null!;

    /// <summary>Past the last level there is none.</summary>
    public void OnSetBtnInfo(int level)
    {
        ChallengeDataDefine? row = DataManager.Instance.csvData.ChallengeData.Get(level);
        Object.Active = row is not null;
        text_common.Text = $"{level}";
        (box_btn.Active, btn_pass.Active) = (row is { ConstraintType: (int)Enum_ConstraintType.Time }, PlayerProxy.Instance.maxlevel >= level);
    }
}
