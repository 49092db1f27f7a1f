namespace Windage.Battle.Shooter;

// Bursts while the finger drags, as long as there is something to hit; on the practice range at anything, until the magazine is empty.
public sealed partial class Shooter
{
    private const string TracerTemplate = "Prefabs/Tracer";

    /// <summary>Whoever holds the trigger for a whole magazine finds his aim a little higher, not in the clouds.</summary>
    private const float BurstRecoilTime = 0.1f;
    private static readonly System.Numerics.Vector2 BurstRecoil = new(0.03f, 0.6f);

    private int bulletCounter;
    private float cooldownTimer;
    private SceneObject? tracer;

    private void FireWhileDragging()
    {
        if (Weapon != WeaponType.Machinegun || status != Shoot_Status.Aiming || isStopShoot || !armCtrl)
            return;
        if (!IsNextBullet(ref cooldownTimer) || !IsWeaponUp())
            return;
        ShootResult_Raycast aim = IsTouchScreenShoot ? LookPast() : CheckHitTarget(targetMgr!.isInteractive(Round), AimFrom, AimWay);
        FireBullet(ref cooldownTimer, aim.hited || IsTouchScreenShoot ? aim : null);
    }

    /// <summary>It comes up by itself after a refill, if the finger still holds.</summary>
    private bool IsWeaponUp()
    {
        if (armCtrl!.shooterWeapon is not { } weapon)
            return true;
        if (weapon.aniState is not (FPSShooterWeapon.State.Fill or FPSShooterWeapon.State.Aim))
            armCtrl.OnShootingPrepared();
        return weapon is { aniState: FPSShooterWeapon.State.Aim, animatorState: FPSShooterWeapon.AnimatorState.Aim };
    }

    /// <summary>On the practice range it fires at anything.</summary>
    public bool IsTouchScreenShoot => mCurPlayer?.gameType == BattleType.ActualCombat;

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
            Fire_Machinegun(goal);
        }
        else
        {
            aimCtrl.ResetRecoilVelocity();
            PlayBowAnimation(Bow_Anim.idle);
        }
        if (IsTouchScreenShoot)
        {
            timer = 1 / MathF.Max(CacheDataClass.GetReloadSpeed(), 1);
            return;
        }
        bool isFull = ++bulletCounter >= armCtrl!.bulletsInOneShoot;
        timer = isFull ? armCtrl.shootingDelay : armCtrl.oneBulletShootDelay;
        if (isFull)
            bulletCounter = 0;
    }

    private void Fire_Machinegun(in ShootResult_Raycast aim)
    {
        bulletFlying = true;
        BattlePlayerInfo player = mCurPlayer!;
        player.ArrowSpeedFactor = armCtrl!.bulletSpeed;
        ShootData shot = MakeShot(aim, ControlPoint(aim.startPos, aim, targetMgr!.isInteractive(Round)), WeaponType.Machinegun);
        WalkPath(shot, aim.result_wind);
        player.curShoot = shot;
        aimCtrl.ShootWithRecoil();
        armCtrl.OnBurst(shot);
        if (IsTouchScreenShoot)
            player.CostBullet();
        PlayBowAnimation(Bow_Anim.shoot);
        scope.Kick(EyeKick, hasFlash: armCtrl.muzzleEffect is not null);
        if (!tracer)
        {
            tracer = Resources.Load<Template>(TracerTemplate)!.Instantiate(Object);
            tracer.Active = false;
        }
        ObjectPools.GetObject(tracer).Require<Tracer>().Fly(this, armCtrl.muzzleEffectPos?.Position ?? shot.firePos, shot);
    }
}
