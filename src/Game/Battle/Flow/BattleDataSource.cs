using System.Numerics;

namespace Windage.Battle.Flow;

/// <summary>Why a battle was lost.</summary>
public enum FailReason { None, TargetEscaped, Death, WrongKillTarget }

/// <summary>The state of the battle that the screen shows.</summary>
public sealed class BattleDataSource : Singleton<BattleDataSource>
{
    /// <summary>The opening show runs.</summary>
    public bool isCameraAnimation { get; set; }

    /// <summary>The target that the opening show looks at.</summary>
    public string lookObjectName { get; set; } = "";
    public string lookObjectScore { get; set; } = "";

    /// <summary>Warmth is seen while both are set.</summary>
    public bool openThermal { get; set; }
    public bool scopeActive { get; set; }

    /// <summary>Where frightened animals run.</summary>
    public EscapePointData[] escapePointDataArray { get; set; } = [];

    /// <summary>All animals have been made to flee; none turns back.</summary>
    public bool isForcedEscape { get; set; }
    public FailReason failReason { get; set; }

    public void OpenBattleUI(int constraintType, int gameType) { }

    /// <summary>Frees the first point that this target runs to.</summary>
    public void UnbindEscapePoint(TargetObject target)
    {
        foreach (EscapePointData point in escapePointDataArray)
        {
            if (point.targetObject != target)
                continue;
            point.targetObject = null;
            return;
        }
    }

    /// <summary>One target of the wave is gone.</summary>
    public void UpdateFrisbeeObjListData() { }

    /// <summary>Marks a hit on the screen.</summary>
    public void CreatHitUI(int value, Vector3 position, bool isHitHome, Location location) { }
}
