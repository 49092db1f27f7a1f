using System.Numerics;

namespace Windage.Battle.Targets.LifeBars;

/// <summary>Makes the life bars of targets.</summary>
public static class LifebarManager
{
    public static HpManager? CreatLifebar(TargetObject target, Vector3 lookPoint) => null;
}
