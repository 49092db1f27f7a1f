namespace Windage.Battle.Shooter;

/// <summary>One hit of a shot.</summary>
public sealed class ShootResult
{
    /// <summary>A pistol shot killed with it.</summary>
    public bool realHitForPistol;

    /// <summary>Of the target.</summary>
    public int id;

    /// <summary>The way the projectile went, of length 1: not that of the surface.</summary>
    public Vector3 hitNormal;

    /// <summary>In the world, and in the collider's own space.</summary>
    public Vector3 hitRealPos, hitRelPos;

    /// <summary>Seconds from the release.</summary>
    public float hitTime;

    /// <summary>The ring; −1 for none.</summary>
    public int hitScoreIndex = -1;

    /// <summary>What the zone counts; once an animal has died of it, what the animal does.</summary>
    public int hitScore;
    public Collider? hitCollider;

    /// <summary>The side it came from and whether from ahead, as the stagger of the target has it.</summary>
    public Vector2 hitDirection;
    public TargetObject? targetObject;
    public float hitRatio;
    public Location location;

    public static ShootResult GetData(int targetId, Vector3 hitNormal, Vector3 hitRealPos, float hitTime, int hitScoreIndex, int score, Collider? collider, Vector2 hitDirection, Location location) => new()
    {
        id = targetId, hitNormal = hitNormal, hitRealPos = hitRealPos, hitTime = hitTime, hitScoreIndex = hitScoreIndex, hitScore = score,
        hitCollider = collider, hitDirection = hitDirection, location = location,
        hitRelPos = collider is null ? Vector3.Zero : collider.Object.ToLocal(hitRealPos),
    };
}
