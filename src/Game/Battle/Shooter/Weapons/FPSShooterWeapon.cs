namespace Windage.Battle.Shooter.Weapons;

/// <summary>
/// Keeps a weapon and the arms that hold it in step: both run the same state machine, at the pace of the weapon's numbers. The weapon's
/// animator calls back at each step; without those calls no shot would leave.
/// </summary>
[Requires(typeof(Animator))]
public sealed partial class FPSShooterWeapon : Component
{
    /// <summary>What the animators are told.</summary>
    public enum State { None, Aim, Relax, Fire, Reload, Fill }

    /// <summary>Where the weapon's animator has come to.</summary>
    public enum AnimatorState { None, PickUp, Idle, Ready, Show, Aim, Fire, Reload, FillStart, Fill, FillEnd, Relax }

    private const float SlowestRate = 0.05f, ShortestRefill = 0.05f;

    private Animator weaponAnimator = null!;
    private Animator? armAnimator;
    private float s_fireMagnification = 1, s_fillMagnification = 1;

    private int weaponID;

    /// <summary>0 after taking aim, 1 after a refill.</summary>
    [Hidden] public float m_idleState { get; set; }

    public AnimatorController? weaponAnimatorCtrl { get; set; }
    public AnimatorController? armAnimatorCtrl { get; set; }

    public float m_readySpeed { get; set; } = 1;
    public float m_relaxSpeed { get; set; } = 1;
    public float m_fireSpeed { get; set; } = 1;
    public float m_reloadSpeed { get; set; } = 1;
    public float m_fillStartSpeed { get; set; } = 1;
    public float m_fillSpeed { get; set; } = 1;
    public float m_fillEndSpeed { get; set; } = 1;
    public float m_showSpeed { get; set; } = 1;
    public float m_pickUpSpeed { get; set; } = 1;

    /// <summary>Seconds from shot to shot, and of a refill, as the clips were made.</summary>
    public float m_fireTotalTime { get; set; } = 1;
    public float m_fillTotalTime { get; set; } = 1;

    /// <summary>How the hands close round it: a clip of the arms' model.</summary>
    public string Grip { get; set; } = "";

    /// <summary>Where the right hand holds what it loads.</summary>
    [Hidden] public SceneObject? rightHandlePoint_bullet { get; set; }

    [Hidden] public AnimatorState animatorState { get; private set; }

    [Hidden]
    public State aniState
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            isWorked &= value != State.Aim;
            SetState(value);
        }
    }

    protected override void OnCreated() => weaponAnimator = Require<Animator>();

    protected override void OnEnabled()
    {
        EventBus.AddListener("CameraAnimationStart", Hold, permanent: true);
        EventBus.AddListener("CameraAnimationEnd", GoOn, permanent: true);
    }

    protected override void OnDisabled()
    {
        EventBus.RemoveListener("CameraAnimationStart", Hold);
        EventBus.RemoveListener("CameraAnimationEnd", GoOn);
    }

    /// <summary>Puts the weapon into these arms.</summary>
    public void UpdateAnimator(Animator? arm, int weaponID)
    {
        (armAnimator, this.weaponID) = (arm, weaponID);
        if (armAnimator && armAnimatorCtrl is not null)
            armAnimator.Controller = armAnimatorCtrl;
        if (weaponAnimatorCtrl is not null)
            weaponAnimator.Controller = weaponAnimatorCtrl;
        s_fireMagnification = AtLeast(CacheDataClass.GetReloadSpeed(), SlowestRate, "shots a second") * m_fireTotalTime;
        s_fillMagnification = m_fillTotalTime / AtLeast(CacheDataClass.GetFillSpeed(), ShortestRefill, "seconds for a refill");
        if (DataManager.Instance.csvData.GetWeaponByid(weaponID) is { } row)
            (worksAtOnce, isMachinegun) = (((WeaponType)row.weaponType).IsShotgun(), row.weaponType == (int)WeaponType.Machinegun);
        magazineLimit = (int)AtLeast(CacheDataClass.GetMagazine(), 1, "bullets in its magazine");
        UpdateParam();
        SetInt("WeaponID", weaponID);
        if (armAnimator && armAnimator.Get<GunHands>() is { } hands)
        {
            hands.Weapon = Get<HeldWeapon>();
            hands.TakeGrip(Grip);
        }
        ResetAnimatorData();
    }

    /// <summary>A shot has been seen to its end: the next bullet, or the next magazine.</summary>
    public void FireEnd()
    {
        if (isWorked)
            return;
        bool fills = isNeedFill && !MustWait;
        aniState = fills ? State.Fill : !isMachinegun ? State.Reload : InputHelper.IsPress ? State.Aim : State.Relax;
        isNeedFill &= !fills;
    }

    /// <summary>Nobody changes the magazine before an animal that comes for him while the screen shows him bullets. On a hunt, and of a shotgun, it shows only those that are loaded.</summary>
    private bool MustWait => magazineLimit > 1 && !worksAtOnce && GlobalDataSource.Instance.gameType != GameType.Animal && BattleDataSource.Instance.remainingBulletCount > 0
        && NormalAnimatorController.Attacker is not null;

    /// <summary>The sound that the weapon's row has for it.</summary>
    public void PlayAudio(AudioType audioType) => Global.SoundEffPlayCanRepeat(AudioUtil.GetAudioClipPath(weaponID, audioType));

    public void UpdateParam()
    {
        SetAnimatorSpeed("ReadySpeed", m_readySpeed * s_fireMagnification);
        SetAnimatorSpeed("RelaxSpeed", m_relaxSpeed * (m_idleState == 0 ? s_fireMagnification : s_fillMagnification));
        SetAnimatorSpeed("FireSpeed", m_fireSpeed * s_fireMagnification);
        SetAnimatorSpeed("ReloadSpeed", m_reloadSpeed * s_fireMagnification);
        SetAnimatorSpeed("FillStartSpeed", m_fillStartSpeed * s_fillMagnification);
        SetAnimatorSpeed("FillSpeed", m_fillSpeed * s_fillMagnification);
        SetAnimatorSpeed("FillEndSpeed", m_fillEndSpeed * s_fillMagnification);
        SetAnimatorSpeed("ShowSpeed", m_showSpeed);
        SetAnimatorSpeed("PickUpSpeed", m_pickUpSpeed);
        SetAnimatorSpeed("IdleState", m_idleState);
    }

    private void ResetAnimatorData()
    {
        PlayState("PickUp");
        SetSpeed(BattleDataSource.Instance.isCameraAnimation ? 0 : 1);
    }

    // During the opening show nothing stirs.
    private void Hold() => SetSpeed(0);
    private void GoOn() => SetSpeed(1);

    private void SetState(State state)
    {
        SetInt("State", (int)state);
        // A draw that is broken off plays back.
        if (state == State.Relax && isReadyState)
            SetAnimatorSpeed("ReadySpeed", -m_readySpeed * s_fireMagnification);
    }

    private void PlayState(string state)
    {
        weaponAnimator.Play(state);
        if (armAnimator)
            armAnimator.Play(state);
    }

    private void SetSpeed(float speed)
    {
        weaponAnimator.Speed = speed;
        if (armAnimator)
            armAnimator.Speed = speed;
    }

    private void SetInt(string parameter, int value)
    {
        weaponAnimator.SetInt(parameter, value);
        if (armAnimator)
            armAnimator.SetInt(parameter, value);
    }

    private void SetAnimatorSpeed(string parameter, float value)
    {
        weaponAnimator.SetFloat(parameter, value);
        if (armAnimator)
            armAnimator.SetFloat(parameter, value);
    }

    private void SetTrigger(string parameter)
    {
        weaponAnimator.SetTrigger(parameter);
        if (armAnimator)
            armAnimator.SetTrigger(parameter);
    }

    private float AtLeast(float value, float least, string what)
    {
        if (value >= least)
            return value;
        Log.Warn($"weapon {weaponID} has {value} {what}; {least} is taken");
        return least;
    }
}
