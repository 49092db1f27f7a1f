/*
 * Copies to its labels what PhysicalContrl reports through OnChange, listening from OnCreated
 * until OnDestroyed.
 */
namespace Windage.Rewards.Stamina;

/// <summary>Shows the stamina, and the time until the next point.</summary>
public sealed class CountDownPanel : Component
{
    private PhysicalContrl? mPhyVauleCtrl;

    [Child("Value")] public Label physicalvalVaule { get; set; } = null!;
    [Child("Time/Text")] public Label countDownText { get; set; } = null!;
    [Child("Time")] public SceneObject countDownBg { get; set; } = null!;

    protected override void OnCreated()
    {
        // Without the tagged object or its clock the labels are left as they are.
        mPhyVauleCtrl = Object.World.Scenes.FindTagged("Global")?.Get<PhysicalContrl>();
        if (mPhyVauleCtrl is null)
            return;
        mPhyVauleCtrl.OnChange += OnVauleChanged;
        // OnChange is raised from the clock's Tick, so the clock has to be enabled.
        mPhyVauleCtrl.Enabled = true;
    }

    protected override void OnDestroyed()
    {
        // The clock sits on another object and would otherwise go on calling a destroyed panel.
        if (mPhyVauleCtrl is not null)
            mPhyVauleCtrl.OnChange -= OnVauleChanged;
    }

    public void OnVauleChanged(int value, string text, bool enable)
    {
        physicalvalVaule.SetNumber(value);
        countDownText.Text = text;
        countDownBg.Active = enable;
    }
}
