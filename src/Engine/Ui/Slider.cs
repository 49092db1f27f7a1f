/*
 * Keeps a value between Min and Max and shows it by moving a knob and filling an image. Touches go
 * through Follow to Value, which tells the listeners, while SetSilently clamps and shows without
 * telling them; changed limits and newly set parts also stay silent.
 */
using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>A value set by dragging along the rectangle; switched off for fingers, it is a progress bar.</summary>
public sealed class Slider : Control, IPointerDown, IDragged
{
    private float value, min, max = 1;
    private SceneObject? knob;
    private Image? fill;

    public float Min
    {
        get => min;
        set
        {
            min = value;
            // Clamps the present value to the new limit.
            SetSilently(this.value);
        }
    }

    public float Max
    {
        get => max;
        set
        {
            max = value;
            SetSilently(this.value);
        }
    }

    /// <summary>Stands at the value.</summary>
    [Child(Optional = true)]
    public SceneObject? Knob
    {
        get => knob;
        set
        {
            knob = value;
            Show();
        }
    }

    /// <summary>Its amount follows the value.</summary>
    [Child(Optional = true)]
    public Image? Fill
    {
        get => fill;
        set
        {
            fill = value;
            Show();
        }
    }

    public event Action<float>? Changed;

    public float Value
    {
        get => value;
        set
        {
            float old = this.value;
            SetSilently(value);
            // Compared after clamping: setting 5 on a slider that stands at its Max of 1 tells
            // nobody.
            if (this.value != old)
                Changed?.Invoke(this.value);
        }
    }

    /// <summary>The value between 0 and 1.</summary>
    [Hidden] public float Share => max > min ? (value - min) / (max - min) : 0;

    /// <summary>Sets it without telling the listeners.</summary>
    public void SetSilently(float value)
    {
        // Math.Clamp throws when the lower limit exceeds the upper. That happens in passing when
        // Min is set to 5 while Max is still 1; the value is then 5.
        this.value = Math.Clamp(value, min, Math.Max(min, max));
        Show();
    }

    void IPointerDown.OnPointerDown(in Pointer pointer) => Follow(pointer.Position);
    void IDragged.OnDrag(in Pointer pointer) => Follow(pointer.Position);

    private void Follow(Vector2 pixels)
    {
        UiRect rect = Object.Rect!;
        if (!CanBePressed)
            return;
        Vector2 local = rect.FromScreen(pixels);
        // Adding the pivot turns the local position into a share from the left edge: 50 right of a
        // middle pivot on a width of 200 is 0.25 + 0.5 = 0.75. The least width of 1 avoids
        // dividing by zero.
        Value = min + (max - min) * Math.Clamp(local.X / Math.Max(rect.Size.X, 1) + rect.Pivot.X, 0, 1);
    }

    private void Show()
    {
        if (knob && knob.Rect is { } rect)
        {
            // Only the horizontal anchors move, so the knob keeps its height.
            rect.AnchorMin = rect.AnchorMin with { X = Share };
            rect.AnchorMax = rect.AnchorMax with { X = Share };
        }
        if (fill)
            fill.Amount = Share;
    }
}
