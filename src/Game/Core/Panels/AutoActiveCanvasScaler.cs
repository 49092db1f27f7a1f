namespace Windage.Core.Panels;

/// <summary>Keeps its object active exactly while something hangs below it.</summary>
public sealed class AutoActiveCanvasScaler : Component
{
    protected override void OnChildrenChanged() => Object.Active = Object.ChildCount > 0;
}
