namespace Windage.Battle.Flow;

/// <summary>What a hunt asks for.</summary>
public sealed class ConditionManager : Singleton<ConditionManager>
{
    public void InitCondition(LevelConditionDefine? row) { }

    /// <summary>One of that kind has died, hit there.</summary>
    public void Kill(int targetType, Location location) { }
}
