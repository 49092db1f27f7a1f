namespace Windage.Battle.Shooter;

/// <summary>Marks the node of a weapon that lies in the hands by itself.</summary>
public sealed class AutoHandlePositionHandleData : Component;
