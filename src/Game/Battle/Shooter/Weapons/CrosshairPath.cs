/*
 * Turns a crosshair's name into its asset path, for loaders that pick it through
 * EquipTemplateLoader.pathGenerator.
 */
namespace Windage.Battle.Shooter.Weapons;

/// <summary>Where crosshairs lie.</summary>
public sealed class CrosshairPath : IEquipPath
{
    public string assetPath(string assetName) => $"Prefabs/Crosshairs/{assetName}";
}
