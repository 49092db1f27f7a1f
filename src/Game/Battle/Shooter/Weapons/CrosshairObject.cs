namespace Windage.Battle.Shooter.Weapons;

/// <summary>A crosshair before the eye.</summary>
public sealed class CrosshairObject : Component;
