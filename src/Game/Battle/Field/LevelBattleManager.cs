namespace Windage.Battle.Field;

/// <summary>Marks the root of a field that is a battle's.</summary>
public sealed class LevelBattleManager : Component;
