/*
 * Listens to PhysicalContrl while it is open and shows the countdown text from each OnChange. It
 * goes when a report brings a value above zero, when the player closes it, or after a watched
 * advert has filled the stamina.
 */
using Windage.Ui.Hud;
using Windage.Ui.Menus.Pause;

namespace Windage.Rewards.Stamina;

/// <summary>No stamina is left: shows when the next point comes, and fills all of it for an advert. Goes by itself with that point.</summary>
public sealed class StrengthGainPanel : Component, IAnswersEscape
{
    private PhysicalContrl? mPhyValueCtrl;

    [Child("Dialog/Card/Close")] public Button btnClose { get; set; } = null!;
    [Child("Dialog/Card/btnPlay")] public RewardedAdButton btnPlay { get; set; } = null!;
    [Child("Dialog/Card/Time/countDownText")] public Label countDownText { get; set; } = null!;

    protected override void OnCreated()
    {
        // Adds the clock where the tagged object has none, so that there is a countdown to show.
        mPhyValueCtrl = Object.World.Scenes.FindTagged("Global")?.GetOrAdd<PhysicalContrl>();
        if (mPhyValueCtrl is not null)
            mPhyValueCtrl.OnChange += OnCountDown;
        btnClose.Clicked += OnClickClose;
        btnPlay.Answered += watched =>
        {
            if (!watched)
                return;
            PhysicalContrl.physicalVaule = Global.physicalStandard;
            // Counts the next point from now, so time waited before the refill earns nothing more.
            PhysicalContrl.preTimeStamp = Utils.GetCurrentTimeUnix();
            OnClickClose();
        };
    }

    protected override void OnDestroyed()
    {
        if (mPhyValueCtrl is not null)
            mPhyValueCtrl.OnChange -= OnCountDown;
    }

    private void OnCountDown(int value, string text, bool show)
    {
        countDownText.Text = text;
        // Destroys directly, without the button sound of OnClickClose, as nobody pressed anything.
        if (value > 0)
            Object.Destroy();
    }

    public void Escape() => OnClickClose();

    private void OnClickClose()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        Object.Destroy();
    }
}
