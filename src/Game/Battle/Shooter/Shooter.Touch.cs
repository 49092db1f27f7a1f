/*
 * Turns a touch into draw, aim and shot, with status and aimStatus as the state that all steps
 * share. OnInput starts the draw through PlayDrawBowAnim, which schedules ZoomInCamera; that call,
 * or DelaySetAiming for the shotgun, moves Drawing on to Aiming. OnInputIng keeps the aim going,
 * fires the machinegun and lets AimObject look along the crosshair. OnInputEnd either gives the
 * shot up or goes through CancelDrawBowAnim to Release, which fires. The scope opens in a
 * handshake: CameraZoomIn sets waitsForScope, and SetCamera uses it up once the weapon is at the
 * eye.
 */
using System.Collections;
using Windage.Engine.Input;

namespace Windage.Battle.Shooter;

// A touch draws, a drag aims, letting go fires.
public sealed partial class Shooter
{
    private const float ShotgunZoomDelay = 0.05f, ShotgunAimDelay = 0.1f, LookTime = 1, ZoomTime = 2, BreathDrag = 8, FarAway = 10000;
    private const string BreathSound = "SE_READYBREATH", ReadySound = "SE_BINGOLINE", AimSound = "SE_GAUGE";

    /// <summary>Controls with this tag give up the shot; those with the other one can be drawn over.</summary>
    private const string CancelTag = "Finish", ThroughTag = "miss";

    private static readonly int LookMask = Layers.Mask("JvJiao", "Wall"), RingMask = LookMask | Layers.Mask("Target");
    private Routine? zoomInCameraCor, delaySetAimingCor, cameraZoomInCor;
    private SetCameraFieldData? s_cameraFieldData;
    private ModelRenderer? s_meshRenderer;
    private Vector3 LastDragging;
    /// <summary>
    /// Seconds the look ray has kept hitting something; a target is named only once this reaches
    /// LookTime.
    /// </summary>
    private float s_lookTimer;
    /// <summary>
    /// s_scopeOpen allows AimObject to change the field of view; before SetCamera sets it, zooming
    /// would act on a view that isn't in the scope yet.
    /// </summary>
    private bool s_scopeOpen, waitsForScope, shouldPlayBreathSound = true;

    /// <summary>
    /// In Watch mode the draw is played without asking whether the finger is over a control, and no
    /// look or zoom state is prepared.
    /// </summary>
    private void OnInput(Vector3 position)
    {
        if (!loadStatus.HasFlag(Shoot_Res_Status.AttendAnim))
            mFm?.JumpAttend(JumpFieldAttendAnim);
        if (!VisionOk || mCurPlayer is null)
            return;
        if (mCurPlayer.mode == GameMode.Watch)
        {
            PlayDrawBowAnim(position);
            return;
        }
        if (!touchOverUI())
        {
            weaponsDepotState = WeaponsDepotState.Disable;
            PlayDrawBowAnim(position);
        }
        s_lookTimer = 0;
        // Made anew for each touch, so that the zoom doesn't go on from where the last aim left
        // it. Without an arm it is null, and AimObject leaves the view alone.
        s_cameraFieldData = armCtrl ? new SetCameraFieldData(armCtrl.scopeFOVMin, armCtrl.scopeFOVMax, ZoomTime) : null;
    }

    private void OnInputIng(Vector3 position)
    {
        if (!VisionOk || mCurPlayer is null)
            return;
        if (mCurPlayer.mode == GameMode.Watch)
        {
            Aiming(position);
            return;
        }
        if (!touchOverUI())
        {
            // A finger that came too early, or never left the shotgun, draws as soon as the gun is ready.
            if (status == Shoot_Status.Idle)
                PlayDrawBowAnim(position);
            if (Weapon.IsShotgun() && status == Shoot_Status.Aiming && !isStopShoot)
                Panel?.AimCancel(true);
            Aiming(position);
            FireWhileDragging();
        }
        // Stands outside the check for controls: what the crosshair rests on is followed even
        // while the finger is over a button.
        AimObject();
    }

    /// <summary>
    /// Tells the caller what became of the touch: Loosing when an aim was released, Canceling when
    /// it was given up, None when there was nothing to end or the finger lifted over an ordinary
    /// control. The look target, scope flag and heart are cleared before the early returns, so they
    /// don't outlast the touch.
    /// </summary>
    private MoveEndStatus OnInputEnd(Vector3 position)
    {
        SetLookTargetObject(null);
        if (armCtrl && armCtrl.hasScope)
            BattleDataSource.Instance.SetScope(false);
        MarkHeart(null);
        if (!VisionOk || mCurPlayer is null)
            return MoveEndStatus.None;
        if (mCurPlayer.mode == GameMode.Watch)
            return CancelDrawBowAnim();
        weaponsDepotState = WeaponsDepotState.Enable;
        MoveEndStatus result;
        // Who changes to another window doesn't mean to shoot.
        bool isCancelled = SceneUtils.IsTouchTaggedUI(CancelTag) || Touches.WereCancelled;
        if (isCancelled || touchOverUI())
        {
            // Nobody holds the weapon up any more, whatever control the finger has come to.
            if (status == Shoot_Status.Drawing)
                CancelDrawBowAnim();
            if (HasGrenade)
                EventBus.Broadcast("GRENADE_SHOW_EFFECT");
            if (isCancelled && status == Shoot_Status.Aiming)
                aimCtrl.GoBack();
            UICancelAiming();
            result = isCancelled ? MoveEndStatus.Canceling : MoveEndStatus.None;
        }
        else
        {
            result = CancelDrawBowAnim();
        }
        if (Weapon.IsShotgun())
            Panel?.CancelBtnContrl(false);
        return result;
    }

    /// <summary>A rifle that is being aimed stays so, whatever the finger comes across.</summary>
    private bool touchOverUI() => status == Shoot_Status.Disable
        || (Weapon.IsShotgun() || Weapon == WeaponType.Machinegun || status != Shoot_Status.Aiming) && SceneUtils.IsPointerOverUIObject(ThroughTag);

    /// <summary>
    /// Has an effect only on a hunt with a panel present; elsewhere the value is dropped.
    /// </summary>
    private WeaponsDepotState weaponsDepotState
    {
        set
        {
            if (IsHunt && Panel is { } panel)
                panel.CanSwitchWeapon = value == WeaponsDepotState.Enable;
        }
    }

    // ---- the draw

    private bool IsWeaponBusy => StaticObjectManager.isSwaping || armCtrl && armCtrl.shooterWeapon is { } weapon && weapon.animatorState is not
        (FPSShooterWeapon.AnimatorState.Idle or FPSShooterWeapon.AnimatorState.Ready or FPSShooterWeapon.AnimatorState.Show or FPSShooterWeapon.AnimatorState.Aim);

    /// <summary>
    /// Does nothing while weapons are swapped or a clip is still running. OnInputIng calls it again
    /// as long as the status is Idle, so a refused draw is retried while the finger stays down.
    /// </summary>
    private void PlayDrawBowAnim(Vector3 startPos)
    {
        if (IsWeaponBusy || IsKeptDown)
            return;
        if (Weapon == WeaponType.Machinegun)
        {
            PlayDrawBowAnim_Machinegun(startPos);
            return;
        }
        ShowGrenadeMark(true);
        if (Weapon.IsShotgun() && bulletFlying)
            return;
        OnTouchStart?.Invoke(startPos);
        aimCtrl.BeginTouch();
        status = Shoot_Status.Drawing;
        PlayBowAnimation(Bow_Anim.pull);
        aimCtrl.OnPull();
        // With the drag switched off the draw ends here: the status is Drawing, but no zoom is
        // scheduled and the arm isn't raised.
        if (!DragProcessor.IsActivated)
            return;
        targetMgr?.roundCollision(Round, true);
        // The shotgun's zoom call comes after 0.05 s and its aim after 0.1 s, so its camera call
        // runs while it is still Drawing. The other weapons become Aiming in the zoom call itself.
        zoomInCameraCor = Game.DelayedCall(ZoomInCamera, Weapon.IsShotgun() ? ShotgunZoomDelay : armCtrl ? armCtrl.ZoomInCallDelay : 0);
        if (Weapon.IsRifle() && armCtrl)
            Panel?.OnPrepareShoot(armCtrl.ZoomInCallDelay);
        if (Weapon.IsShotgun())
            delaySetAimingCor = StartRoutine(DelaySetAiming(ShotgunAimDelay));
        if (!armCtrl)
            return;
        armCtrl.OnShootingPrepared();
        if (armCtrl.eyepiece && crosshairCtrl)
            crosshairCtrl.MakeWayForScope();
        FillEyepiece();
    }

    /// <summary>To be called as the weapon comes up: its scope shows what it is about to cover.</summary>
    public void FillEyepiece()
    {
        if (armCtrl && armCtrl.eyepiece)
            armCtrl.eyepiece.Look(eyeCamera, scope.ZoomAtFirst(armCtrl.scopeFOVMin));
    }

    /// <summary>There is no waiting for the aim.</summary>
    private void PlayDrawBowAnim_Machinegun(Vector3 startPos)
    {
        if (!DragProcessor.IsActivated)
            return;
        PlayBowAnimation(Bow_Anim.pull);
        // There is no Drawing phase: listeners of OnTouchStart already find the status Aiming, and
        // FireWhileDragging may fire on the next drag.
        SetStatusAimMachinegun();
        OnTouchStart?.Invoke(startPos);
        aimCtrl.BeginTouch();
        aimCtrl.OnPull();
        if (armCtrl)
            armCtrl.OnShootingPrepared();
    }

    /// <summary>Brings the weapon up without a touch.</summary>
    public void AutoAim()
    {
        if (armCtrl)
            armCtrl.OnShootingPrepared();
        FillEyepiece();
    }

    public void SetStatusIdle() => status = Shoot_Status.Idle;

    public void SetStatusAim()
    {
        status = Shoot_Status.Aiming;
        if (DragProcessor.IsActivated || !Weapon.IsShotgun())
            Sound.Play(AimSound);
    }

    /// <summary>
    /// Sets both states at once and so skips the zoom stages. The shotgun gets its aim this way
    /// too, through DelaySetAiming.
    /// </summary>
    public void SetStatusAimMachinegun() => (status, aimStatus) = (Shoot_Status.Aiming, Aiming_Status.Aim_End);

    private void ZoomInCamera()
    {
        // The call is delayed, so the shooter may be gone or the draw broken off by now. The
        // shotgun passes whatever its status, since its aim is set by its own routine.
        if (!this || status != Shoot_Status.Drawing && !Weapon.IsShotgun())
            return;
        if (!BattleLinks.Instance.fastShooting && !Weapon.IsShotgun())
            SetStatusAim();
        if (armCtrl && armCtrl.hasScope)
        {
            // Closed until SetCamera runs, which keeps AimObject from zooming while the weapon is
            // still on its way up.
            s_scopeOpen = false;
            if (aimStatus == Aiming_Status.Aim_Start)
                aimStatus = Aiming_Status.Aim_ZoomIn;
            cameraZoomInCor = StartRoutine(CameraZoomIn());
            BattleDataSource.Instance.SetScope(true);
        }
        else if (!Weapon.IsShotgun())
        {
            aimStatus = Aiming_Status.Aim_End;
        }
        PlayBowAnimation(Bow_Anim.shake);
    }

    /// <summary>The weapon's clip says when the scope is at the eye; only then does the view change.</summary>
    private IEnumerator CameraZoomIn()
    {
        yield return Wait.Seconds(GamePredata.Instance.ShootingFocusDelay);
        // Set before BowPulled and whatever the status is; SetCamera changes the view only after
        // this.
        waitsForScope = true;
        BowPulled();
        aimStatus = Aiming_Status.Aim_End;
    }

    private void BowPulled()
    {
        if (status != Shoot_Status.Aiming)
            return;
        // Allows the breath to sound once more: Aiming plays it at the first wide movement and
        // then keeps quiet until the next pull.
        shouldPlayBreathSound = true;
        aimCtrl.OnAim();
        Sound.Play(ReadySound);
    }

    /// <summary>The weapon is at the eye.</summary>
    private void SetCamera()
    {
        // Without a pending zoom the clip's signal changes nothing, and clearing the flag makes a
        // second signal harmless to the view.
        if (!waitsForScope || !armCtrl)
            return;
        waitsForScope = false;
        s_scopeOpen = true;
        // An open sight only narrows the view; the gun camera stays on, as the weapon itself is
        // what one aims with.
        if (armCtrl.isOpenSight)
        {
            scope.FieldOfView = armCtrl.scopeFOVMin;
            return;
        }
        gunCamera.Enabled = false;
        eyeCamera.Object.LocalPosition = eyeCamera.Object.LocalPosition with { Z = GamePredata.Instance.EyeCamReadyPosZ };
        scope.Open(armCtrl.scopeFOVMin);
        SetScopeVisible(true);
    }

    private IEnumerator DelaySetAiming(float delay)
    {
        yield return Wait.Seconds(delay);
        SetStatusAimMachinegun();
        if (DragProcessor.IsActivated)
            Sound.Play(AimSound);
    }

    // ---- the aim

    private void Aiming(Vector3 position)
    {
        if (Weapon == WeaponType.Machinegun)
            return;
        // Measured from call to call, not from the start of the touch: steps of 5 and 5 stay
        // silent, a single step of 9 exceeds BreathDrag and plays the sound.
        float moved = Vector3.Distance(LastDragging, position);
        LastDragging = position;
        if (moved <= BreathDrag || !shouldPlayBreathSound)
            return;
        shouldPlayBreathSound = false;
        Sound.Play(BreathSound);
    }

    private static void StopBreath()
    {
        Sound.Stop(BreathSound);
        Sound.Stop(ReadySound);
    }

    private Vector3 AimFrom => (m_transScopePos ? m_transScopePos : m_transCrosshairPos).Position;
    /// <summary>
    /// Runs from the eye through the crosshair. Its length is the distance between the two, not 1,
    /// so normalize it before scaling it to a reach.
    /// </summary>
    private Vector3 AimWay => AimFrom - eyeCamera.Object.Position;

    /// <summary>Names what the crosshair rests on, and zooms in on it if it lives.</summary>
    private void AimObject()
    {
        if (aimStatus is not (Aiming_Status.Aim_ZoomIn or Aiming_Status.Aim_End))
            return;
        TargetObject? looked = null, ring = null;
        if (Rays.Cast(AimFrom, AimWay, out Hit hit, FarAway, LookMask))
        {
            // The time is compared before it is added to. At 0.25 s a frame the timer reads 0,
            // 0.25, 0.5, 0.75 and 1, so the fifth hit in a row names the target. Walls are in
            // LookMask: they keep the timer running and hide the rings behind them.
            if (s_lookTimer >= LookTime && targetMgr?.foundTarget(Round, hit.Collider) is { s_isDead: false } target)
                looked = target;
            s_lookTimer += Time.Delta;
        }
        else if (Rays.Cast(AimFrom, AimWay, out hit, FarAway, RingMask) && targetMgr?.foundTarget(Round, hit.Collider) is { s_isDead: false, targetCtrl.HasRings: true } board)
        {
            ring = board;
        }
        else
        {
            s_lookTimer = 0;
        }
        SetLookTargetObject(looked ?? ring);
        // Time counts forward while a living target is looked at and backward otherwise, so the
        // zoom eases back out. A board with rings is named but doesn't zoom.
        if (s_cameraFieldData is not null && s_scopeOpen)
            scope.FieldOfView = s_cameraFieldData.Step(looked is null ? -Time.Delta : Time.Delta);
        if (GlobalDataSource.Instance.HasVulnerability)
            MarkHeart(looked?.targetCtrl is { } zones && zones ? zones.heart : null);
    }

    /// <summary>
    /// Keeps at most one heart lit by putting out the last before lighting the next; null just puts
    /// it out.
    /// </summary>
    private void MarkHeart(ModelRenderer? heart)
    {
        if (heart == s_meshRenderer)
            return;
        if (s_meshRenderer)
            s_meshRenderer.Enabled = false;
        s_meshRenderer = heart;
        if (heart)
            heart.Enabled = true;
    }

    // ---- the release

    /// <summary>Holds the view where it is, without a shot; false when nothing is aimed at.</summary>
    public bool CancelDrawBowAnim1()
    {
        if (status == Shoot_Status.Aiming)
            aimCtrl.EndTouch();
        return status == Shoot_Status.Aiming;
    }

    /// <summary>
    /// An aim is released, a draw is broken off, and in any other state nothing happens. A finger
    /// lifted before the weapon is up therefore costs no bullet.
    /// </summary>
    private MoveEndStatus CancelDrawBowAnim()
    {
        if (status == Shoot_Status.Aiming)
        {
            Release();
            return MoveEndStatus.Loosing;
        }
        if (status != Shoot_Status.Drawing)
            return MoveEndStatus.None;
        if (Weapon.IsRifle())
            Panel?.OnCancelPrepare();
        BreakOff();
        if (armCtrl)
            armCtrl.OnIdle();
        PlayBowAnimation(Bow_Anim.idle);
        return MoveEndStatus.Canceling;
    }

    private void Release()
    {
        bool isShotgun = Weapon.IsShotgun();
        // The shotgun keeps its status here, where the others go to Loosing.
        if (!isShotgun)
            status = Shoot_Status.Loosing;
        StopBreath();
        aimCtrl.EndTouch();
        if (isShotgun)
            weaponsDepotState = WeaponsDepotState.Enable;
        // Its bullets left during the drag, so letting go only lowers the weapon. It returns
        // before the drag is switched off, and can be drawn again at once.
        if (Weapon == WeaponType.Machinegun)
        {
            status = Shoot_Status.Idle;
            PlayBowAnimation(Bow_Anim.end);
            if (armCtrl is { isAiming: true })
                armCtrl.OnRelax();
            return;
        }
        if (!isStopShoot)
        {
            // The weapons that a level item brings go before the player's own. Without an arm,
            // both fall through to the ordinary shot.
            if (mCurPlayer!.tempWeaponType == TemporaryWeaponType.Pistol && armCtrl)
                StartRoutine(PistolFire(armCtrl));
            else if (HasGrenade && armCtrl)
                GrenadeFire(armCtrl);
            else
                StartRoutine(Fire(AimFrom, Weapon));
        }
        // Applies even when isStopShoot held the shot back; until the drag is activated again, a
        // new draw stops early.
        DragProcessor.IsActivated = false;
    }

    /// <summary>The shot is not taken: all goes back to rest.</summary>
    private void BreakOff()
    {
        SetStatusIdle();
        ShowGrenadeMark(false);
        aimCtrl.EndTouch();
        PlayerOnReady(false, false, false);
        // Both delayed steps have to be stopped: DelaySetAiming doesn't look at the status, and
        // would put a weapon at rest back to Aiming.
        Game.CancelCall(zoomInCameraCor);
        delaySetAimingCor?.Stop();
    }

    /// <summary>Gives up the shot that is being aimed.</summary>
    public void UICancelAiming()
    {
        // Only for an aim; a draw that isn't finished goes through BreakOff. Here the status isn't
        // set directly, and the shotgun's arm stays up.
        if (status != Shoot_Status.Aiming)
            return;
        ShowGrenadeMark(false);
        PlayerOnReady(true, false, false);
        aimCtrl.EndTouch();
        if (!Weapon.IsShotgun() && armCtrl)
            armCtrl.OnRelax();
        // Its crosshair tells that a finger holds the trigger.
        if (Weapon == WeaponType.Machinegun)
            PlayBowAnimation(Bow_Anim.end);
    }

    private void PlayBowAnimation(Bow_Anim phase)
    {
        // The machinegun has a crosshair of its own, so each phase goes to one of the two, or
        // nowhere if that one is missing.
        if (Weapon == WeaponType.Machinegun)
        {
            if (crossHairMonitor)
                crossHairMonitor.PlayAnimWithMachinegun(phase);
        }
        else if (crosshairCtrl)
        {
            crosshairCtrl.PlayAnim(phase);
        }
    }
}
