namespace Windage.Battle.Flow;

/// <summary>Which levels explain themselves in words. Switched off: the first levels teach by being played.</summary>
public static class BattleGuide
{
    private const int LastWithProgress = 3;

    public static readonly PerGame<bool> isGuideVersion = new(false);

    private static readonly int[] guideVersionCfg = [1, 4];

    /// <summary>Until the level was won or its words were read.</summary>
    public static bool ExecuteGuideAni(int level) =>
        isGuideVersion && guideVersionCfg.Contains(level) && PlayerProxy.Instance.maxlevel < level && !Player.instance.guideLVs.Contains(level);

    public static bool showPrepareProgress(int level) => isGuideVersion && level <= LastWithProgress;
}
