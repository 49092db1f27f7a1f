using System.Collections;
using System.Numerics;

namespace Windage.Battle.Shooter;

// Bursts while the finger drags, as long as there is something to hit.
public sealed partial class Shooter
{
    private int bulletCounter;
    private float cooldownTimer;

    private void FireWhileDragging()
    {
        if (Weapon != WeaponType.Machinegun || status != Shoot_Status.Aiming || isStopShoot || !armCtrl)
            return;
        cooldownTimer -= Time.Delta;
        if (cooldownTimer >= 0)
            return;
        cooldownTimer = armCtrl.oneBulletShootDelay;
        bool interactive = targetMgr!.isInteractive(Round);
        ShootResult_Raycast aim = mCurPlayer!.weapon?.id == BattleLinks.Instance.machineGunId
            ? AimThrough(interactive, () => roughlyGetTarget(AimFrom, AimWay))
            : CheckHitTarget(interactive, AimFrom, AimWay);
        if (aim.hited || mCurPlayer.weapon?.id == BattleLinks.Instance.machineGunId)
        {
            StartRoutine(Fire_Machinegun(aim, interactive));
        }
        else
        {
            aimCtrl.ResetRecoilVelocity();
            PlayBowAnimation(Bow_Anim.idle);
        }
        if (++bulletCounter < armCtrl.bulletsInOneShoot)
            return;
        (bulletCounter, cooldownTimer) = (0, armCtrl.shootingDelay);
    }

    private IEnumerator Fire_Machinegun(ShootResult_Raycast aim, bool interactive)
    {
        bulletFlying = true;
        mCurPlayer!.ArrowSpeedFactor = armCtrl!.bulletSpeed;
        ShootData shot = MakeShot(aim, ControlPoint(aim.startPos, aim, interactive), WeaponType.Machinegun);
        WalkPath(shot, aim.result_wind);
        mCurPlayer.curShoot = shot;
        aimCtrl.ShootWithRecoil();
        // The one before may still be on its way.
        if (!arrow || arrow.Object.Parent != m_transArrowPos)
            getNewArrow();
        yield return BowShootAnim(shot);
    }
}
