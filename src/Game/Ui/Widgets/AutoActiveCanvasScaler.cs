namespace Windage.Ui.Widgets;

/// <summary>Hides its layer while nothing is on it.</summary>
public sealed class AutoActiveCanvasScaler : Component
{
    protected override void OnChildrenChanged() => Object.Active = Object.ChildCount > 0;
}
