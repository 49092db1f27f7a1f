namespace Windage.Battle.Shooter;

/// <summary>A crosshair before the eye.</summary>
public sealed class CrosshairObject : Component;
