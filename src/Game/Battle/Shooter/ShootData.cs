using System.Numerics;

namespace Windage.Battle.Shooter;

/// <summary>One shot of the player, and all that it hits.</summary>
public sealed class ShootData
{
    /// <summary>Seconds until the last hit.</summary>
    public float hitTime;
    public int round;
    public Vector3 firePos, fireDestPos;
    public EnvMaterials targetMat;

    /// <summary>It went through a target, or was stopped by one.</summary>
    public bool containPenetrative, containUnPenetrative;
    public WeaponType weaponType;
    public bool mIsFruitHitted;

    /// <summary>Nearest first.</summary>
    public List<ShootResult> listResults = [];

    public bool getHited => listResults.Count > 0;

    public ShootResult? getFinalHitTarget() => listResults.Count > 0 ? listResults[^1] : null;
}
