namespace Windage.Battle.Shooter;

/// <summary>One shot of the player, and all that it hits.</summary>
public sealed class ShootData
{
    /// <summary>Seconds until the last hit, and of the whole flight.</summary>
    public float hitTime, totalTime;
    public int round;
    public Vector3 firePos, fireDirectDestPos, fireDestPos, controlPos;
    public EnvMaterials targetMat;
    public HitObjectType targetType;

    /// <summary>The last that was hit of a living target.</summary>
    public Collider? collider;

    /// <summary>It went through a target, or was stopped by one.</summary>
    public bool containPenetrative, containUnPenetrative;
    public int weaponId;
    public WeaponType weaponType;
    public bool isCrit, isDodge, multiRounds;

    /// <summary>What it went past, if it hit nobody.</summary>
    public NearMiss? nearMiss;
    public int hitDamage, baseDamage;

    /// <summary>What fell and broke because of it, and what that earned.</summary>
    public int felled, felledScore;
    public float hitCrit, hitAccuracy;
    public bool isFriutHitted => listResults.Exists(static r => r.targetObject is { aniPlayer: { IsFruit: true } });

    /// <summary>Nearest first, one for each target.</summary>
    public List<ShootResult> listResults = [];

    public bool getHited => listResults.Count > 0;

    public bool HasHit(TargetObject target)
    {
        foreach (ShootResult hit in listResults)
            if (hit.targetObject == target)
                return true;
        return false;
    }

    /// <summary>Below that many units a shot is over before anybody could watch it fly.</summary>
    public static float ShortestFlight => GlobalDataSource.Instance.gameType == GameType.Animal ? 50 : 1;

    /// <summary>It hits somebody, and flies long enough to be watched.</summary>
    public bool IsSeenToFly => getHited && Vector3.Distance(firePos, fireDestPos) >= ShortestFlight;

    public static ShootData GetData(Vector3 firePos, Vector3 fireDirectDestPos, Vector3 fireDestPos, Vector3 controlPos, float time, EnvMaterials material, HitObjectType hitType, int round) => new()
    {
        firePos = firePos, fireDirectDestPos = fireDirectDestPos, fireDestPos = fireDestPos, controlPos = controlPos,
        hitTime = time, totalTime = time, targetMat = material, targetType = hitType, round = round,
    };

    /// <summary>The first hit on a part of the scenery.</summary>
    public ShootResult? GetObstacleHitTarget(TargetManager targets) =>
        listResults.Find(r => targets.foundTarget(round, r.hitCollider)?.Kind == TargetController.ObstacleType.CSObstacle);

    /// <summary>The first hit on somebody who fights back.</summary>
    public ShootResult? IsHitEnemy(TargetManager targets) =>
        listResults.Find(r => targets.foundTarget(round, r.hitCollider)?.mMonsterType is MonsterType.Enemy or MonsterType.Boss or MonsterType.Zombie or MonsterType.ZombieBoss);

    public ShootResult? getFinalHitTarget() => listResults.Count > 0 ? listResults[^1] : null;
}
