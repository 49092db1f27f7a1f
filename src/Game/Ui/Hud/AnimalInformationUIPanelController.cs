/*
 * Copies the name of the looked-at object from the battle data into its label on entering, so a
 * later change there shows only at the next entry.
 */
namespace Windage.Ui.Hud;

/// <summary>Names the target that the opening show rests on.</summary>
[Panel(UITag.AnimalInformationUI)]
public sealed class AnimalInformationUIPanelController : UISubController
{
    protected override string p_exitAnimationName => "AnimalInformationUIPanelExitAni";
    public override UILayer layer => UILayer.Tip;

    protected override void OnEnter() => SetData();

    private void SetData() => p_root["Panel/Name"].Require<Label>().Text = BattleDataSource.Instance.lookObjectName;
}
