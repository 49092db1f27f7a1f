namespace Windage.Ui.Widgets;

/// <summary>One dot for each page; that of the page shown is lit. A single page needs none.</summary>
public sealed class PageDots : Component
{
    public void Show(int index, int count)
    {
        for (int i = 0; i < Object.ChildCount; i++)
        {
            Object.Child(i).Active = i < count && count > 1;
            Object.Child(i)["Lit"].Active = i == index;
        }
    }
}
