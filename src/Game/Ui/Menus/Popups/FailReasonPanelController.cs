/*
 * Reads the fail reason at each entry and has the panel closed after two seconds. Leaving it
 * cancels the waiting call, and its destruction reports the reason as read.
 */
namespace Windage.Ui.Menus.Popups;

/// <summary>Says for a moment what went wrong, then makes way for what follows.</summary>
[Panel(UITag.FailReason)]
public sealed class FailReasonPanelController : UISubController
{
    private const float Stays = 2;

    private Label s_text = null!;
    private Routine? s_coroutine;

    public override UILayer layer => UILayer.Tip;
    protected override string p_enterAnimationName => GlobalConstans.FailReasonPanelEnter;

    public override void Init(SceneObject root)
    {
        base.Init(root);
        s_text = root["Image/Text"].Require<Label>();
    }

    protected override void OnEnter()
    {
        s_text.Text = BattleDataSource.Instance.GetFailReasonToString();
        // Entering again starts the two seconds afresh; an earlier call left waiting would close
        // the panel too soon.
        Game.CancelCall(s_coroutine);
        s_coroutine = Game.DelayedCall(static () => UIBaseController.Instance?.CloseController(UITag.FailReason), Stays);
    }

    protected override void OnExit()
    {
        Game.CancelCall(s_coroutine);
        s_coroutine = null;
    }

    protected override void Destroy()
    {
        base.Destroy();
        BattleDataSource.Instance.OnReasonRead();
    }
}
