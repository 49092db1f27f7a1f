using Windage.Engine.Input;

namespace Windage.Battle.Flow;

/// <summary>
/// The button that takes an aimed weapon down again. A finger that comes over it is told so. On its way here it would drag the view
/// along, which then looks at the ground: the way turns nothing.
/// </summary>
public sealed class CancelShootCtrl : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    /// <summary>A finger on its way moves at least so fast, in shares of the screen's height a second, and as straight.</summary>
    private const float Haste = 0.5f, Straight = 0.9f;

    /// <summary>Who rests for so long on the way aims again.</summary>
    private const float Rest = 0.12f;

    private AimController? aim;
    private bool isOver;
    private float rested;

    /// <summary>Says so.</summary>
    public SceneObject? cancelTips { get; set; }

    public void OnPointerDown(in Pointer pointer) => Tell(true);
    public void OnPointerEnter(in Pointer pointer) => Tell(true);
    public void OnPointerUp(in Pointer pointer) => Tell(false);
    public void OnPointerExit(in Pointer pointer) => Tell(false);

    protected override void OnEnabled() => rested = Rest;
    protected override void OnDisabled() => Tell(false);

    protected override void Tick()
    {
        if (!aim)
            aim = Object.World.Scenes.FindComponent<AimController>();
        if (Touches.Count == 0 || !aim)
            return;
        Touch finger = Touches.Get(0);
        Vector2 way = Object.Rect!.ScreenPoint - finger.Position;
        bool isComing = Vector2.Dot(finger.Delta, way) > Straight * finger.Delta.Length() * way.Length();
        rested = isOver || isComing && finger.Delta.Length() > Haste * Engine.Rendering.Screen.Height * Time.Delta ? 0 : rested + Time.Delta;
        if (!isComing && !isOver)
            aim.Remember();
        aim.isHeld = rested < Rest;
    }

    private void Tell(bool shown)
    {
        isOver = shown;
        if (cancelTips)
            cancelTips.Active = shown;
    }
}
