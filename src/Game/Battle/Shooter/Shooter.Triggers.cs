/*
 * Lets a machine gun fire from Tick instead of from a draw. Tick goes on only for a machine gun in
 * play mode with at least one of the two triggers enabled; it samples the target under the
 * crosshair, asks for the aiming state, and fires once a trigger and the cooldown agree.
 * PressFireBtn only records the button and plays an animation, so the shot waits for a Tick.
 */
namespace Windage.Battle.Shooter;

// Machine guns without a draw: a button is the trigger, or the crosshair itself. Switched off.
public sealed partial class Shooter
{
    private const float checkCrossHairStep = 0.05f;

    private float checkCrossHairDeltaTime, newCooldownTimer;
    private bool canFire, btnCanFire;

    /// <summary>Whether it is looked for targets under the crosshair.</summary>
    [Hidden] public bool checkCrossHair { get; set; } = true;

    private static bool HasButton => BattleLinks.Instance is { touchBtnShoot: true } or { hengTouchBtnShoot: true };

    public void PressFireBtn(bool pressed)
    {
        btnCanFire = pressed;
        if (!pressed)
            PlayBowAnimation(Bow_Anim.end);
        else if (IsHunt)
            PlayBowAnimation(Bow_Anim.pull);
    }

    protected override void Tick()
    {
        bool byCrosshair = BattleLinks.Instance.crossHairShoot;
        if (!byCrosshair && !HasButton || !VisionOk || Weapon != WeaponType.Machinegun || mCurPlayer?.mode != GameMode.Play)
            return;
        if (byCrosshair && checkCrossHair && (checkCrossHairDeltaTime += Time.Delta) > checkCrossHairStep)
        {
            // The remainder is dropped, so checks lie more than 0.05 seconds of summed frame time
            // apart.
            checkCrossHairDeltaTime = 0;
            CheckCrossHairFire();
        }
        // Nothing needs to be drawn first.
        if (HasButton && status == Shoot_Status.Idle && !touchOverUI())
            SetStatusAimMachinegun();
        // IsNextBullet stands last, so the cooldown timer is handed over only while aiming with a
        // trigger held.
        if (status == Shoot_Status.Aiming && !isStopShoot && (canFire || btnCanFire && HasButton) && IsNextBullet(ref newCooldownTimer))
            FireBullet(ref newCooldownTimer, LookPast());
    }

    private void CheckCrossHairFire()
    {
        // The result stays in canFire between checks, so Tick can fire on it in later frames.
        canFire = CheckHitTarget(targetMgr!.isInteractive(Round), AimFrom, AimWay).hited;
        if (canFire)
            SetStatusAimMachinegun();
        else
            status = Shoot_Status.Loosing;
        PlayBowAnimation(canFire ? Bow_Anim.pull : Bow_Anim.end);
    }
}
