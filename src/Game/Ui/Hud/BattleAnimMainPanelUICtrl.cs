/*
 * Keeps the hunt's display in step with the battle. Init finds the widgets and hooks the thermal
 * switch, MessageSet ties battle messages to their handlers, and OnEnter sets the starting state.
 * Timers and conditions are read from Battle and ConditionManager when needed, while
 * hasElectricQuantity and s_batteryCount are kept here. Those two decide whether switching on
 * gives thermal sight, uses up a battery or does nothing.
 */
using Windage.Ui.Hud.Pieces;

namespace Windage.Ui.Hud;

/// <summary>The panel of hunts: what is still to be shot, how long the animals stay calm, and sight for warmth.</summary>
[Panel(UITag.AnimalMainBattle)]
public sealed class BattleAnimMainPanelUICtrl : BattlePanel
{
    private const string StandGuardAni = "BattleMainStandGuardAni", StartledAni = "BattleMainStartledAni", InfraredAni = "BattleMainInfraredAni";

    /// <summary>More than passes by itself: a miss was heard.</summary>
    private const float Jump = 0.02f;

    private static readonly Color hurry = new(1, 0.4f, 0.3f);

    private KillIcons icons = null!;
    private SceneObject s_viewUI = null!;
    private Image s_alertProgress = null!, s_electricQuantityImage = null!;
    private Label s_timerText = null!, s_batteryCountText = null!;
    private GameCountDown lastSeconds = null!;
    private Toggle s_thermalToggle = null!;
    private ClipPlayer s_InfraredAnim = null!, s_alertProgressAnim = null!;
    private bool hasElectricQuantity;
    private int s_batteryCount;

    protected override string p_enterAnimationName => GlobalConstans.BattleMainUIPanelAppearAni;
    protected override string p_exitAnimationName => GlobalConstans.BattleMainUIPanelExitAni;
    protected override string MenuPath => "View/MenuBtn";
    protected override string BulletsPath => "View/parent/BulletPoint";

    public override void Init(SceneObject root)
    {
        base.Init(root);
        s_viewUI = root["View"];
        icons = new KillIcons(s_viewUI["parent/bg_BattleScore/AnimalHeadPos"], s_viewUI["parent/bg_BattleScore/AnimalOrganPos"]);
        s_alertProgressAnim = s_viewUI["parent/Stand_Guard"].Require<ClipPlayer>();
        s_alertProgress = s_alertProgressAnim.Object["Alert_progress"].Require<Image>();
        (s_timerText, lastSeconds) = (root["Timer/Time"].Require<Label>(), root["LastSeconds"].Require<GameCountDown>());
        SceneObject infrared = root["Infrared"];
        (s_thermalToggle, s_InfraredAnim) = (infrared.Require<Toggle>(), infrared.Require<ClipPlayer>());
        // Cleared first, so that running Init again on the same toggle doesn't leave one switch
        // handled twice.
        s_thermalToggle.RemoveListeners();
        s_thermalToggle.Changed += OnThermalSwitched;
        (s_electricQuantityImage, s_batteryCountText) = (infrared["electric_quantity/Image/Image"].Require<Image>(), infrared["Infrared_sensor/Text"].Require<Label>());
    }

    protected override void MessageSet()
    {
        base.MessageSet();
        AddMessage<string>(UIMessageContent.UpdateLevelTimer, UpdateLevelTimer);
        AddMessage<float>(UIMessageContent.UpdateAlertTimer, UpdateAlertTimer);
        AddMessage(UIMessageContent.UpdateKillCondition, UpdateKillCondition);
        AddMessage<float>(UIMessageContent.UpdateBatteryElectricQuantity, left => s_electricQuantityImage.Amount = left);
        AddMessage(UIMessageContent.ElectricQuantityDepletion, ElectricQuantityDepletion);
    }

    protected override void OnEnter()
    {
        base.OnEnter();
        icons.InitHeadIcons();
        ConditionManager.Instance.CreatTimer();
        TimerStruct time = Battle.levelTimer, alert = Battle.alertTimer;
        s_timerText.Object.Parent!.Active = time.hasTimer;
        (s_timerText.Text, s_timerText.Tint) = (Utils.TimeFormat((int)time.timer), Color.White);
        s_alertProgressAnim.Object.Active = alert.hasTimer;
        // Starts full, because UpdateAlertTimer measures each drop against the amount shown last.
        s_alertProgress.Amount = 1;
        s_thermalToggle.IsOn = Battle.openThermal;
        hasElectricQuantity = true;
        s_electricQuantityImage.Amount = Battle.thermalTime;
        UpdateBatteryCount();
        s_thermalToggle.Object.Active = BattleDataSource.OffersThermal;
    }

    protected override void Destroy()
    {
        icons.Clear();
        // SetScopeImage may have hidden the view; leaving while aiming would otherwise hand it on
        // hidden.
        s_viewUI.Active = true;
        base.Destroy();
    }

    /// <summary>Through the scope only what is needed there stays.</summary>
    protected override void SetScopeImage(bool isShow)
    {
        // Timer, last seconds and thermal switch hang from the root, not from View, so hiding View
        // leaves them alone.
        s_viewUI.Active = !isShow;
        base.SetScopeImage(isShow);
    }

    private void UpdateLevelTimer(string left)
    {
        s_timerText.Text = left;
        // Nobody hurries who has what he came for.
        if (ConditionManager.Instance.IsWon)
            return;
        // Rounded up, so 4.2 seconds left count as 5, and 0 is reached only when the time is
        // really over.
        float seconds = MathF.Ceiling(Battle.levelTimer.timer);
        lastSeconds.OnCountDown(seconds, 0);
        // Around a scope the glow is faint.
        s_timerText.Tint = seconds > GameCountDown.WarnAt ? Color.White : hurry;
    }

    /// <summary>
    /// Once the hunt is won the switch stays hidden until OnEnter decides about it anew.
    /// </summary>
    private void UpdateKillCondition()
    {
        icons.Update();
        // Nobody needs it any more, and it would lie over the last animal's face.
        if (ConditionManager.Instance.IsWon)
            s_thermalToggle.Object.Active = false;
    }

    /// <summary>The animals take alarm when the bar is empty.</summary>
    private void UpdateAlertTimer(float secondsLeft)
    {
        // Kept at 0 or above, so that an overrun timer still gives an empty bar.
        float left = Math.Max(Battle.alertTimer.timer, 0);
        // Compared before the new amount is stored. A fall from 0.50 to 0.47 is more than Jump and
        // plays the clip; one from 0.50 to 0.49 doesn't.
        if (s_alertProgress.Amount - left > Jump)
            s_alertProgressAnim.Play(StartledAni);
        s_alertProgress.Amount = left;
        if (s_alertProgress.Amount > 0 || !s_alertProgressAnim.Object.Active)
            return;
        s_alertProgressAnim.Play(StandGuardAni);
        // Hiding the bar also makes the check above return on later messages, so the ending runs
        // once per entry.
        s_alertProgressAnim.Object.Active = false;
    }

    // ---- sight for warmth

    private void UpdateBatteryCount()
    {
        // The switch decides by this copy, so it has to be refreshed whenever a battery is used.
        s_batteryCount = Player.instance.GetLevelItemCountByID(BattleDataSource.BatteryItem);
        s_batteryCountText.Object.Active = s_batteryCount > 0;
        s_batteryCountText.SetNumber(s_batteryCount);
    }

    /// <summary>
    /// Switching on without charge is refused first. With no battery it ends there; with one, the
    /// battery is used and the charge restored, but sight stays off until the player switches on
    /// again. Switching off needs no charge.
    /// </summary>
    private void OnThermalSwitched(bool on)
    {
        if (on && !hasElectricQuantity)
        {
            s_thermalToggle.IsOn = false;
            if (s_batteryCount <= 0)
                return;
            Battle.CreatOneBattery(isFree: false);
            hasElectricQuantity = true;
            s_electricQuantityImage.Amount = Battle.thermalTime;
            UpdateBatteryCount();
            return;
        }
        if (on)
            s_InfraredAnim.Play(InfraredAni);
        else
            s_InfraredAnim.Stop(InfraredAni);
        Battle.openThermal = on;
    }

    private void ElectricQuantityDepletion()
    {
        // Only notes that the charge is gone; a spare battery isn't touched until the player next
        // switches on.
        hasElectricQuantity = false;
        s_thermalToggle.IsOn = false;
    }
}
