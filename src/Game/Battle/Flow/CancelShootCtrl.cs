using Windage.Engine.Ui;

namespace Windage.Battle.Flow;

/// <summary>The button that takes an aimed weapon down again. A finger that comes over it is told so.</summary>
public sealed class CancelShootCtrl : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    /// <summary>Says so.</summary>
    public SceneObject? cancelTips { get; set; }

    public void OnPointerDown(in Pointer pointer) => Tell(true);
    public void OnPointerEnter(in Pointer pointer) => Tell(true);
    public void OnPointerUp(in Pointer pointer) => Tell(false);
    public void OnPointerExit(in Pointer pointer) => Tell(false);

    protected override void OnDisabled() => Tell(false);

    private void Tell(bool shown)
    {
        if (cancelTips)
            cancelTips.Active = shown;
    }
}
