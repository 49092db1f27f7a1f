/*
 * Builds a projectile's asset path by putting Prefabs/Arrow/ before the name, unchecked.
 */
namespace Windage.Battle.Shooter.Weapons;

/// <summary>Where projectiles lie.</summary>
public sealed class ArrowPath : IEquipPath
{
    public string assetPath(string assetName) => $"Prefabs/Arrow/{assetName}";
}
