/*
 * Builds a bow's asset path by putting Prefabs/Bow/ before the name, unchecked.
 */
namespace Windage.Battle.Shooter.Weapons;

/// <summary>Where bows lie.</summary>
public sealed class BowPath : IEquipPath
{
    public string assetPath(string assetName) => $"Prefabs/Bow/{assetName}";
}
