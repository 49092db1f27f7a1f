namespace Windage.Ui.Hud;

/// <summary>The targets of the present wave as the screen shows them.</summary>
public sealed class WaveTargets : Singleton<WaveTargets>
{
    public List<TargetItemUI> All { get; } = [];

    public void Clear()
    {
        foreach (TargetItemUI item in All)
            item.GiveBack();
        All.Clear();
    }
}
