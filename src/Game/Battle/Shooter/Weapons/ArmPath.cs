/*
 * Builds an arm's asset path by putting Prefabs/Arm/ before the name, unchecked.
 */
namespace Windage.Battle.Shooter.Weapons;

/// <summary>Where hands lie.</summary>
public sealed class ArmPath : IEquipPath
{
    public string assetPath(string assetName) => $"Prefabs/Arm/{assetName}";
}
