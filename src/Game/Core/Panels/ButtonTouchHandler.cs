namespace Windage.Core.Panels;

/// <summary>Shows an object while its own is pressed.</summary>
public sealed class ButtonTouchHandler : Component, IPointerDown, IPointerUp
{
    public SceneObject go { get; set; } = null!;

    public void OnPointerDown(in Pointer pointer) => go.Active = true;
    public void OnPointerUp(in Pointer pointer) => go.Active = false;
}
