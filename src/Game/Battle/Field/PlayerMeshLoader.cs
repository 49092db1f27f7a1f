namespace Windage.Battle.Field;

/// <summary>Marks the place in a field where the player's own figure stands.</summary>
public sealed class PlayerMeshLoader : Component;
