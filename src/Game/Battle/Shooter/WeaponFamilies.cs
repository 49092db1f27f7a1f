/*
 * Groups weapon types by pattern, so a type and its _Range variant get the same answer.
 */
namespace Windage.Battle.Shooter;

/// <summary>Weapons that are handled alike.</summary>
public static class WeaponFamilies
{
    public static bool IsShotgun(this WeaponType type) => type is WeaponType.Shotgun or WeaponType.Shotgun_Range;
    public static bool IsRifle(this WeaponType type) => type is WeaponType.Riflt or WeaponType.Riflt_Range;
}
