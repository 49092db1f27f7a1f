/*
 * Turns requests for a weapon's steps into animator triggers, and reports back by polling the
 * animator's state. A method such as Fill stores its callbacks first and then sets its trigger;
 * Tick later finds the state reached and calls the matching On method, which takes the callback
 * out and runs it. If a clip calls that method earlier, the callback is already used up when Tick
 * comes. With testNewModel off, Tick and the state properties see no state, while triggers, speeds
 * and bullet counts still reach the animator.
 */
namespace Windage.Battle.Shooter.Weapons;

/// <summary>Drives the animator of an arm by triggers, for weapons without a machine of their own. Each callback is called once, when its state is reached.</summary>
public sealed class ArmView : Component
{
    private const string CostBullets = "CostBullets";

    private Animator? _anim;

    public Animator? gunAnimator { get; set; }
    public Animator? armAnimator { get; set; }
    public Animator? shellAnimator { get; set; }

    /// <summary>Off, it only passes triggers on and reports nothing.</summary>
    public bool testNewModel { get; set; }

    [Hidden] public Action? onShootIdleOnce { get; set; }
    [Hidden] public Action? onReadyOnce { get; set; }
    [Hidden] public Action<Animator, string>? onFillAfterReady { get; set; }
    [Hidden] public Action? onShootReloadOnce { get; set; }
    [Hidden] public Action? onFillEnterOnce { get; set; }
    [Hidden] public Action? onFillExitOnce { get; set; }

    public bool isAiming => IsIn("Aim", "Fire", "Reload");
    public bool isManualFill => IsIn("Aim", "Reload", "Idle");
    public bool isLayDown => IsIn("LayDown");
    public bool isFiring => IsIn("Fire");
    public bool isIdle => IsIn("Idle");

    public int costBullets => _anim ? _anim.GetInt(CostBullets) : 0;

    protected override void OnCreated() => _anim = Get<Animator>();

    // ---- what it is told

    public void Idle(Action? once)
    {
        // Replaces a callback still waiting from an earlier call, which then is not run; null just
        // clears it.
        onShootIdleOnce = once;
        Set("Idle", "Ready");
    }

    public void Ready(Action? once, Action<Animator, string>? afterReady)
    {
        (onReadyOnce, onFillAfterReady) = (once, afterReady);
        Set("Ready");
    }

    public void Aim() => Set("Aim", "Fill", "Ready", "Reload");
    public void Fire() => Set("Fire");

    public void Reload(Action? once)
    {
        onShootReloadOnce = once;
        Set("Reload");
    }

    public void Relax() => Set("Relax");

    public void Fill(int costBullets, Action? enter, Action? exit)
    {
        (onFillEnterOnce, onFillExitOnce) = (enter, exit);
        SetRoundCostBullets(costBullets);
        Set("Fill");
    }

    public void Exit() => Set("Exit");
    public void LayDown() => Set("LayDown", "Aim", "Fill");
    public void LayUp() => Set("LayUp", "LayDown");
    public void LayDownIdle() => Set("LayDownIdle");
    public void LayUpIdle() => Set("LayUpIdle", "LayDownIdle");

    public void SetRoundCostBullets(int count)
    {
        if (_anim)
            _anim.SetInt(CostBullets, count);
    }

    public void ResetRoundCostBullets() => SetRoundCostBullets(0);
    public void SetFillWeaponSpeed(float speed) => SetSpeed("MulSpeed", speed);
    public void SetFireSpeed(float speed) => SetSpeed("FireSpeed", speed);

    /// <summary>0 without such a clip.</summary>
    public float GetAnimLen(string clip) => _anim ? _anim.ClipLength(clip) : 0;

    // ---- what it reports; clips may call these as well

    public void OnFillEnter()
    {
        Action? once = onFillEnterOnce;
        // Cleared before the call, so that the callback may register a new one, for instance
        // through Fill, without losing it here.
        onFillEnterOnce = null;
        once?.Invoke();
    }

    public void OnFillEnd()
    {
        ResetRoundCostBullets();
        Action? once = onFillExitOnce;
        onFillExitOnce = null;
        once?.Invoke();
    }

    /// <summary>
    /// Tick calls this on every frame spent in Idle, so the bullet count and a waiting Fill trigger
    /// are cleared each time, while the callback runs once.
    /// </summary>
    public void OnIdleEnter()
    {
        ResetRoundCostBullets();
        if (_anim)
            _anim.ResetTrigger("Fill");
        Action? once = onShootIdleOnce;
        onShootIdleOnce = null;
        once?.Invoke();
    }

    public void OnFillAfterReady()
    {
        Action<Animator, string>? once = onFillAfterReady;
        // Used up even without an animator, in which case it is not run.
        onFillAfterReady = null;
        if (_anim)
            once?.Invoke(_anim, "Ready");
    }

    public void OnReadyEnter()
    {
        Action? once = onReadyOnce;
        onReadyOnce = null;
        once?.Invoke();
    }

    public void OnReloadEnter()
    {
        Action? once = onShootReloadOnce;
        onShootReloadOnce = null;
        once?.Invoke();
    }

    protected override void Tick()
    {
        // States are tested in this order and the first match wins, so one frame reports at most
        // one of them.
        if (IsIn("Fill_Before"))
            OnFillEnter();
        else if (IsIn("Fill_After"))
            OnFillEnd();
        else if (IsIn("Idle"))
            OnIdleEnter();
        else if (IsIn("Ready"))
        {
            // The fill callback goes first, so it has the animator before whoever waits for Ready
            // is told.
            OnFillAfterReady();
            OnReadyEnter();
        }
        else if (IsIn("Reload"))
            OnReloadEnter();
    }

    private bool IsIn(params ReadOnlySpan<string> states)
    {
        if (!testNewModel || !_anim)
            return false;
        foreach (string state in states)
            if (_anim.IsIn(state))
                return true;
        return false;
    }

    private void Set(string trigger, params ReadOnlySpan<string> reset)
    {
        if (!_anim)
            return;
        // Takes back requests still pending, so that they do not compete with the new one: Aim,
        // for instance, clears Fill, Ready and Reload.
        foreach (string other in reset)
            _anim.ResetTrigger(other);
        _anim.SetTrigger(trigger);
    }

    private void SetSpeed(string parameter, float speed)
    {
        // A speed of zero or less is ignored, and the parameter keeps its last value.
        if (_anim && speed > 0)
            _anim.SetFloat(parameter, speed);
    }
}
