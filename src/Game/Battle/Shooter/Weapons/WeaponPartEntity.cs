namespace Windage.Battle.Shooter.Weapons;

/// <summary>A part of a weapon's model that shows once upgrades have earned it.</summary>
public sealed class WeaponPartEntity : Component
{
    /// <summary>1 scope, 3 muzzle.</summary>
    public int partType { get; set; }
}
