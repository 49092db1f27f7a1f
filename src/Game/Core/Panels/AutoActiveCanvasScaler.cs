namespace Windage.Core.Panels;

/// <summary>Keeps its object active only while it has children.</summary>
public sealed class AutoActiveCanvasScaler : Component
{
    protected override void OnChildrenChanged() => Object.Active = Object.ChildCount > 0;
}
