namespace Windage.Ui.Hud.Stock;

/// <summary>A row of arrows, the spent ones grey. Its children are the arrows.</summary>
public sealed class ArrowCountInfo : Component
{
    private int mTotal;

    public int MaxArrowCount => Object.ChildCount;

    /// <param name="cur">The arrow that is on, from 1.</param>
    public void Init(int cur, int total)
    {
        mTotal = total;
        for (int i = 0; i < MaxArrowCount; i++)
            Object.Child(i).Active = i < total;
        Show(total - cur + 1);
    }

    /// <summary>So many have been shot.</summary>
    public void showCurrentArrow(int cur) => Show(mTotal - (cur < 1 ? 1 : Math.Min(cur, mTotal)));

    private void Show(int unused)
    {
        for (int i = 0; i < MaxArrowCount; i++)
            Object.Child(i).Require<UiGroup>().Grey = i < unused ? 0 : 1;
    }
}
