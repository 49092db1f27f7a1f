using System.Collections;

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
        if (!IsNextBullet(ref cooldownTimer))
            return;
        ShootResult_Raycast aim = IsTouchScreenShoot ? LookPast() : CheckHitTarget(targetMgr!.isInteractive(Round), AimFrom, AimWay);
        FireBullet(ref cooldownTimer, aim.hited || IsTouchScreenShoot ? aim : null);
    }

    /// <summary>The weapon of the practice mode fires at anything.</summary>
    public bool IsTouchScreenShoot => mCurPlayer?.weapon?.id == BattleLinks.Instance.machineGunId;

    private ShootResult_Raycast LookPast() => AimThrough(targetMgr!.isInteractive(Round), () => roughlyGetTarget(AimFrom, AimWay));

    private bool IsNextBullet(ref float timer)
    {
        timer -= Time.Delta;
        return timer < 0;
    }

    /// <summary>Without an aim the bullet is left out. After a burst comes a pause.</summary>
    private void FireBullet(ref float timer, in ShootResult_Raycast? aim)
    {
        if (aim is { } goal)
        {
            StartRoutine(Fire_Machinegun(goal));
        }
        else
        {
            aimCtrl.ResetRecoilVelocity();
            PlayBowAnimation(Bow_Anim.idle);
        }
        bool isFull = ++bulletCounter >= armCtrl!.bulletsInOneShoot;
        timer = isFull ? armCtrl.shootingDelay : armCtrl.oneBulletShootDelay;
        if (isFull)
            bulletCounter = 0;
    }

    private IEnumerator Fire_Machinegun(ShootResult_Raycast aim)
    {
        bool interactive = targetMgr!.isInteractive(Round);
        bulletFlying = true;
        mCurPlayer!.ArrowSpeedFactor = armCtrl!.bulletSpeed;
        ShootData shot = MakeShot(aim, ControlPoint(aim.startPos, aim, interactive), WeaponType.Machinegun);
        WalkPath(shot, aim.result_wind);
        mCurPlayer.curShoot = shot;
        aimCtrl.ShootWithRecoil();
        // The one before may still be on its way.
        if (!arrow || !bowCtrl || bowCtrl.arrowObj != arrow)
            getNewArrow();
        yield return BowShootAnim(shot);
    }
}
