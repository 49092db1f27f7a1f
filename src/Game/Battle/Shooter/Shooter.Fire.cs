/*
 * Carries a shot from the release to the projectile in flight. Fire finds what the aim meets,
 * picks the speed, builds the ShootData, has its hits collected and, a frame later, settles where
 * and when it ends. PostFire then starts BowShootAnim and gathers whom the shot will alert. Once
 * the weapon's animation has got going, lookAtTarget picks the camera and launches the projectile.
 * They all share that one ShootData, so its end and times must be final before PostFire.
 */
using System.Collections;

namespace Windage.Battle.Shooter;

// From the release to the projectile on its way.
public sealed partial class Shooter
{
    // Units a second: a bullet that hits is seen to fly, nobody watches pellets, and a miss is over at once.
    private const float ShootTargetBulletSpeed = 100, PelletSpeed = 700, ShootMissBulletSpeed = 200_000;
    private const float AtOnce = 1e-7f, HighPoint = 0.618f, EyeKick = 0.05f;

    /// <summary>How the path that cameras follow is raised over far shots.</summary>
    public float bezierMaxY { get; set; } = 8;
    public float bezierMinY { get; set; }
    public float bezierMaxZ { get; set; } = 130;
    public float bezierMinZ { get; set; } = 30;

    private IEnumerator Fire(Vector3 fireStartPos, WeaponType weaponType)
    {
        bulletFlying = true;
        TargetManager targets = targetMgr!;
        bool interactive = targets.isInteractive(Round);
        ShootResult_Raycast aim = AimThrough(interactive, () => roughlyGetTarget(fireStartPos, AimWay));
        // Must be set before MakeShot, which works out the flight time from it.
        mCurPlayer!.ArrowSpeedFactor = !aim.hited ? ShootMissBulletSpeed : GlobalDataSource.Instance.gameType switch
        {
            GameType.Animal when aim.IsAnimal => weaponType.IsShotgun() ? PelletSpeed : ShootTargetBulletSpeed,
            GameType.Common or GameType.DungeonExpedition when armCtrl => armCtrl.bulletSpeed,
            _ => ShootMissBulletSpeed,
        };
        ShootData shot = MakeShot(aim, ControlPoint(fireStartPos, aim, interactive), weaponType);
        // Emptied for each shot, because TriggerAlert alerts whoever is in it at any distance.
        s_alertList.Clear();
        RaySupplement(aim.result_wind, Vector3.Normalize(AimWay), shot);
        WalkPath(shot, aim.result_wind);
        // Sought only when nobody was hit. The last argument is true when there is wind and a
        // check along the plain aim does hit something.
        if (!shot.getHited)
            shot.nearMiss = NearMiss.Find(targets.GetRoundTargets(Round), fireStartPos, aim.result_wind,
                WindManager.Instance.realWindWithBuff != default && CheckHitTarget(interactive, fireStartPos, AimWay).hited);
        yield return null;

        // Hits are sorted nearest first, so the last one is where the flight ends;
        // fireDirectDestPos keeps the point aimed at.
        if (shot.getFinalHitTarget() is { } last)
        {
            shot.fireDestPos = last.hitRealPos;
            shot.hitTime = shot.totalTime = last.hitTime;
        }
        else
        {
            // The aim may have met something and set a slow speed, yet without a hit the shot
            // still counts as a miss.
            mCurPlayer.ArrowSpeedFactor = ShootMissBulletSpeed;
            shot.hitTime = shot.totalTime = AtOnce;
        }
        mCurPlayer.curShoot = shot;
        PostFire(shot);
    }

    private void PostFire(ShootData shot)
    {
        StartRoutine(BowShootAnim(shot));
        if (!BattleLinks.Instance.fastShooting && shot.weaponType.IsRifle() && shot.getHited)
            targetMgr!.PauseRoundAnim(Round);
        // The enum's value is the factor for the reach: 10 times the player's scale after a hit, 5
        // after a miss.
        TriggerAlert(shot, shot.fireDestPos, shot.getHited ? HitType.Animal : HitType.None);
    }

    /// <summary>Looks past the targets that let projectiles through, to what ends the shot.</summary>
    private T AimThrough<T>(bool interactive, Func<T> look)
    {
        // Collision is off only during the call, so look has to do its raycast at once and not
        // hand back something evaluated later.
        if (interactive)
            targetMgr!.roundInteractiveCollision(Round, false);
        T seen = look();
        if (interactive)
            targetMgr!.roundInteractiveCollision(Round, true);
        return seen;
    }

    private ShootData MakeShot(in ShootResult_Raycast aim, Vector3 controlPoint, WeaponType weaponType)
    {
        BattlePlayerInfo player = mCurPlayer!;
        float time = Bow.GetTotalFlightTime(aim.startPos, aim.result_wind, player.ArrowSpeedFactor);
        // Both ends start at the aimed point; Fire moves fireDestPos once the hits are known.
        ShootData shot = ShootData.GetData(aim.startPos, aim.result_wind, aim.result_wind, controlPoint, time,
            CommonDefines.getMaterial(aim.tag), CommonDefines.getHitType(Layers.NameOf(aim.layer)), Round);
        (shot.weaponId, shot.weaponType, shot.multiRounds) = (player.weapon?.id ?? 0, weaponType, player.maxRoundIndex > 0);
        return shot;
    }

    private Vector3 ControlPoint(Vector3 from, in ShootResult_Raycast aim, bool interactive)
    {
        // Halfway along the straight line, so the path isn't raised.
        if (interactive || !aim.IsAnimal)
            return (from + aim.result_wind) / 2;
        // Grows with the target's Z: with the defaults, 95 gives (95 - 30) / 130 * 8 = 4. Below 30
        // it would turn negative, and bezierMinY holds it at 0; there is no upper limit, so 290
        // gives 16.
        float rise = Math.Max(bezierMinY, (aim.result_wind.Z - bezierMinZ) / bezierMaxZ * bezierMaxY);
        return Vector3.Lerp(from, aim.result_wind, HighPoint) + Vector3.UnitY * rise;
    }

    /// <summary>A bowstring, for whoever shoots without a weapon's own sounds.</summary>
    public static void playShootSound() => Sound.Play($"SE_SHOOT{World.Current.Dice.Range(1, 4)}");

    /// <summary>Shows the shot, then hands it to the projectile and the camera.</summary>
    private IEnumerator BowShootAnim(ShootData shot)
    {
        if (arrow)
            arrow.keepTrans();
        if (armCtrl)
            armCtrl.OnShootGo(shot);
        if (Weapon != WeaponType.Machinegun)
            EventBus.Broadcast("SHOOT_GO", shot);
        scope.Kick(EyeKick, hasFlash: armCtrl?.muzzleEffect is not null);
        for (int i = 0; i < 3; i++)
            yield return Wait.FrameEnd;
        yield return null;
        // Holds the projectile back until the weapon's animator reaches Fire. A machinegun, or a
        // player without arm or weapon model, doesn't wait.
        while (Weapon != WeaponType.Machinegun && armCtrl && armCtrl.shooterWeapon is { animatorState: not FPSShooterWeapon.AnimatorState.Fire })
            yield return null;
        PlayBowAnimation(shot.getHited && Weapon.IsShotgun() ? Bow_Anim.hit : Bow_Anim.shoot);
        if (arrow)
            arrow.restoreTrans();
        lookAtTarget(shot);
    }

    /// <summary>Lets the projectile fly, and the camera follow it where that is worth seeing.</summary>
    private void lookAtTarget(ShootData shot)
    {
        ShootResult? final = shot.getFinalHitTarget();
        if (arrow && final is not null)
            arrow.final_to = final.targetObject;
        // A hit means that final is set, which is what allows the null override here.
        if (shot.getHited && mCurPlayer!.tempWeaponType == TemporaryWeaponType.None && IsWorthFollowing(shot, final!))
        {
            // OnReset later takes the disabled eye camera as the sign to close the scope at once,
            // and Witness leaves everything alone while curCamera is on.
            eyeCamera.Enabled = gunCamera.Enabled = false;
            camTrack.curCamera.Enabled = true;
            camTrack.curCamera.FieldOfView = original_Fov;
        }
        if (shot.getHited && !Weapon.IsShotgun())
            camTrack.PlayEffect();
        if (!arrow)
            return;
        Launch(arrow, shot);
        // True whenever the camera follows; otherwise only outside fast shooting and without a
        // shotgun.
        camTrack.OnTrackEx(shot, arrow.m_transHeader, targetMgr!, camTrack.curCamera.Enabled || !BattleLinks.Instance.fastShooting && !Weapon.IsShotgun());
    }

    private void Launch(ArrowObject projectile, ShootData shot)
    {
        // Handed over before the flight begins, so that the projectile has its effects from the
        // start.
        projectile.arrowFx = arrowFxMgr;
        projectile.PlayArrowFlight();
        projectile.Shoot(shot, targetMgr!, camTrack);
        if (!Weapon.IsShotgun())
            arrowFxMgr.playArrowFx(ArrowState.fly, projectile.m_transHeader);
    }

    /// <summary>
    /// Asked only for hits. Rifles are decided by what was hit alone; the tests below them are for
    /// the remaining weapons.
    /// </summary>
    private bool IsWorthFollowing(ShootData shot, ShootResult final)
    {
        if (Weapon.IsShotgun() || Weapon == WeaponType.Machinegun)
            return false;
        if (Weapon.IsRifle())
            return CheckDropTarget(shot);
        if (final.targetObject?.targetCtrl is { TcType: not TargetController.ObstacleType.None, CameraFollow: false })
            return false;
        BattlePlayerInfo player = mCurPlayer!;
        // In fast shooting only the last projectile or a winning hit is followed: with 30 wanted
        // and 22 scored, a hit of 8 is enough.
        return !BattleLinks.Instance.fastShooting || player.curArrow + 1 == player.initedArrowCnt || final.hitScore + player.curScore >= ScoreToWin;
    }

    /// <summary>
    /// Exactly three conditions give the third; any other list of two or more gives the last but
    /// one, so four give the third and two give the first. With fewer, or no challenge, the score
    /// is out of reach and no hit counts as winning.
    /// </summary>
    private int ScoreToWin => DataManager.Instance.csvData.GetChallengeDataByID(mCurPlayer!.choosenFieldID)?.Condition switch
    {
        [_, _, var third] => third,
        [.., var wanted, _] => wanted,
        _ => int.MaxValue,
    };

    /// <summary>Not to targets that fall or break and are worth seeing from here.</summary>
    private bool CheckDropTarget(ShootData shot) => !shot.listResults.Exists(r =>
        targetMgr!.foundTarget(Round, r.hitCollider) is { isRealTarget: true, targetCtrl.promptType: TargetController.TargetPromptType.CanAttack });
}
