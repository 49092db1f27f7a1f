/*
 * Carries a touch and the object it is meant for to components, which implement just the
 * interfaces whose events they want.
 */
using System.Numerics;
using Windage.Engine.Input;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>A touch as an interface object gets it.</summary>
public readonly record struct Pointer(Touch Touch, SceneObject Target)
{
    /// <summary>
    /// In screen pixels: Slider converts it with FromScreen, and ScrollView divides Delta by the
    /// canvas scale.
    /// </summary>
    public Vector2 Position => Touch.Position;
    public Vector2 Delta => Touch.Delta;
}

public interface IPointerDown { void OnPointerDown(in Pointer pointer); }
public interface IPointerUp { void OnPointerUp(in Pointer pointer); }
public interface IPointerClick { void OnPointerClick(in Pointer pointer); }
public interface IPointerEnter { void OnPointerEnter(in Pointer pointer); }
public interface IPointerExit { void OnPointerExit(in Pointer pointer); }
public interface IDragged
{
    /// <summary>
    /// Empty by default, so Slider can do with OnDrag alone.
    /// </summary>
    void OnBeginDrag(in Pointer pointer) { }
    void OnDrag(in Pointer pointer);
    void OnEndDrag(in Pointer pointer) { }
}
