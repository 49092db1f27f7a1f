using System.Numerics;
using Windage.Engine.Assets;

namespace Windage.Battle.Targets.LifeBars;

/// <summary>Makes the life bars of targets.</summary>
public static class LifebarManager
{
    /// <summary>Hidden until the first hit. None when the template has no bar.</summary>
    public static HpManager? CreatLifebar(TargetObject target, Vector3 lookPoint)
    {
        HpManager? bar = Resources.Load<Template>("UnPack/HpSlider")?.Instantiate().Get<HpManager>();
        if (bar)
            bar.Init(target, lookPoint);
        return bar;
    }
}
