/*
 * Fires one salvo of the pistol in two stages, first reckoning, then showing. PistolFire fixes
 * where the bullets go, walks one path per frame and stores each shot under its number in the
 * player's curShootDataDict. PistolPostFire then starts PistolBowShootAnim, which asks the arrow
 * manager for one bullet object after another. ArrowLoadedSuccess pairs each object with the
 * stored shot at launchArrowIndex, so the dictionary must be full before the first object is asked
 * for.
 */
using System.Collections;

namespace Windage.Battle.Shooter;

// The pistol that a level item brings: several bullets at once, a little beside each other.
public sealed partial class Shooter
{
    private const float PistolReach = 1000;
    /// <summary>
    /// The tangent of one degree, about 0.0175: a goal 100 units away lets a bullet stray up to
    /// 1.75 on either axis.
    /// </summary>
    private static readonly float Spread = MathF.Tan(Angles.ToRadians);

    private int launchArrowIndex;

    private IEnumerator PistolFire(ArmController arm)
    {
        BattlePlayerInfo player = mCurPlayer!;
        TargetManager targets = targetMgr!;
        player.curShootDataDict.Clear();
        bulletFlying = true;
        player.ArrowSpeedFactor = arm.bulletSpeed;
        bool interactive = targets.isInteractive(Round);
        Vector3 from = (arm.fireStartPos ? arm.fireStartPos : arm.Object).Position;
        ShootResult_Raycast[] aims = AimThrough(interactive, () =>
        {
            Vector3 goal = PistolPreTargetRaycast();
            float wide = Vector3.Distance(goal, from) * Spread;
            ShootResult_Raycast[] found = new ShootResult_Raycast[Math.Max(arm.bulletsInOneShoot, 1)];
            for (int i = 0; i < found.Length; i++)
            {
                Dice dice = World.Current.Dice;
                // The first bullet keeps to the crosshair, as it becomes curShoot. The others
                // stray along the world's X and Y only.
                Vector3 beside = i == 0 ? Vector3.Zero : new Vector3(dice.Range(-wide, wide), dice.Range(-wide, wide), 0);
                found[i] = roughlyGetTarget(from, goal + beside - from);
            }
            return found;
        });
        for (int i = 0; i < aims.Length; i++)
        {
            ShootData shot = MakeShot(aims[i], ControlPoint(from, aims[i], interactive), Weapon);
            WalkPath(shot, aims[i].result_wind);
            if (!shot.getHited)
                shot.nearMiss = NearMiss.Find(targets.GetRoundTargets(Round), from, aims[i].result_wind, isWind: false);
            player.curShootDataDict[i] = shot;
            if (i == 0)
                player.curShoot = shot;
            // Spreads the path walks over frames; the aims were fixed before, so a moving
            // crosshair no longer alters them.
            yield return null;
        }
        PistolPostFire(arm, aims.Length);
    }

    private void PistolPostFire(ArmController arm, int bullets)
    {
        StartRoutine(PistolBowShootAnim(arm, bullets));
        if (!BattleLinks.Instance.fastShooting && Weapon.IsRifle())
            targetMgr!.PauseRoundAnim(Round);
        Panel?.UseItemReduceAttackRange();
    }

    /// <summary>One bullet leaves after the other.</summary>
    private IEnumerator PistolBowShootAnim(ArmController arm, int bullets)
    {
        BattlePlayerInfo player = mCurPlayer!;
        arm.OnShootGo(player.curShoot!);
        PlayBowAnimation(player.curShootDataDict.Values.Any(static s => s.getHited) ? Bow_Anim.hit : Bow_Anim.shoot);
        // Must be 0 before the first getArrow, since the callback picks its shot by it.
        launchArrowIndex = 0;
        Global.SoundEffPlayCanRepeat(arm.emissionSound);
        for (int i = 0; i < bullets; i++)
        {
            arrowManager?.getArrow(ArrowLoadedSuccess);
            yield return Wait.Seconds(arm.oneBulletShootDelay);
        }
    }

    /// <summary>What lies under the crosshair, without the wind.</summary>
    private Vector3 PistolPreTargetRaycast()
    {
        // The trigger setting belongs to the shared physics world, so it is put back right after
        // the cast.
        PhysicsWorld space = World.Current.Shared<PhysicsWorld>();
        bool before = space.TriggersAreHit;
        space.TriggersAreHit = false;
        bool isHit = Rays.Cast(AimFrom, AimWay, out Hit hit, PistolReach);
        space.TriggersAreHit = before;
        return isHit ? hit.Point : AimFrom + Vector3.Normalize(AimWay) * PistolReach;
    }

    private void ArrowLoadedSuccess(ArrowObject bullet)
    {
        bowCtrl!.arrowObj = bullet;
        targetMgr!.PauseRoundAnim(Round);
        // Without a shot under this number the bullet isn't launched and the number stays.
        if (!mCurPlayer!.curShootDataDict.TryGetValue(launchArrowIndex, out ShootData? shot))
            return;
        if (bullet.arrowTail)
            bullet.arrowTail.Active = true;
        bullet.final_to = shot.getFinalHitTarget()?.targetObject;
        Launch(bullet, shot);
        launchArrowIndex++;
        if (armCtrl)
            armCtrl.SpawnBullet();
    }
}
