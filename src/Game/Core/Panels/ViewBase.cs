namespace Windage.Core.Panels;

/// <summary>A view that is shown and hidden with its object; some do more on the way.</summary>
public abstract class ViewBase : Component
{
    public virtual void Show() => Object.Active = true;
    public virtual void Hide() => Object.Active = false;
}
