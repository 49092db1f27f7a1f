namespace Windage.Battle.Targets.LifeBars;

/// <summary>Makes what hangs over targets: their life bars, and warnings of a blast.</summary>
public static class LifebarManager
{
    /// <summary>Hidden until the first hit. None when the template has no bar.</summary>
    public static HpManager? CreatLifebar(TargetObject target, Vector3 lookPoint)
    {
        HpManager? bar = Make<HpManager>("UnPack/HpSlider");
        if (bar)
            bar.Init(target, lookPoint);
        return bar;
    }

    /// <summary>For an enemy of the practice mode.</summary>
    public static PracticeHeamalStrans? CreatEnemyLifebar(TargetObject target)
    {
        PracticeHeamalStrans? bar = Make<PracticeHeamalStrans>("UnPack/EnemyHpSlider");
        if (bar)
            bar.Init(target);
        return bar;
    }

    public static BlastingPromptCtrl? CreatBlastTip(TargetObject target)
    {
        BlastingPromptCtrl? tip = Make<BlastingPromptCtrl>("UnPack/BlastingPrompt");
        if (tip)
            tip.OnInit(target);
        return tip;
    }

    private static T? Make<T>([Names<Template>] string template) where T : Component => Resources.Load<Template>(template)?.Instantiate().Get<T>();
}
