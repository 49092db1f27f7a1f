namespace Windage.Services.State;

// Help for the first levels that one switch turns on. The lesson in aiming and the first words come without it.
public sealed partial class UIManager
{
    private const int LastPreparedLevel = 3, FirstSteadyLevel = 11;
    private static readonly int[] guideVersionCfg = [1, 4];

    public static readonly PerGame<bool> isGuideVersion = new(false);

    /// <summary>Targets flash.</summary>
    public static bool openTargetFlash(int lv) => isGuideVersion && lv < FirstSteadyLevel;

    /// <summary>The hunter is seen making ready.</summary>
    public static bool showPrepareProgress(int lv) => isGuideVersion && lv <= LastPreparedLevel;

    /// <summary>The level has a lesson that the player hasn't seen.</summary>
    public static bool ExecuteGuideAni(int lv) =>
        isGuideVersion && guideVersionCfg.Contains(lv) && PlayerProxy.Instance.maxlevel < lv && !Player.instance.guideLVs.Contains(lv);
}
