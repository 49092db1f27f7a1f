namespace Windage.Battle.Shooter.Weapons;

/// <summary>Marks the node of a weapon that lies in the hands by itself.</summary>
public sealed class AutoHandlePositionHandleData : Component;
