using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>A value set by dragging a knob along the rectangle; without a knob it is a progress bar that code fills.</summary>
public sealed class Slider : Control
{
    private float value;

    public float Min { get; set; }
    public float Max { get; set; } = 1;
    [Child(Optional = true)] public SceneObject? Knob { get; set; }

    /// <summary>Its amount follows the value.</summary>
    [Child(Optional = true)] public Image? Fill { get; set; }

    public event Action<float>? Changed;

    public float Value
    {
        get => value;
        set
        {
            float bounded = Math.Clamp(value, Min, Max);
            if (bounded == this.value)
                return;
            this.value = bounded;
            Changed?.Invoke(bounded);
        }
    }

    /// <summary>Sets it without telling the listeners.</summary>
    public void SetSilently(float value) => this.value = Math.Clamp(value, Min, Max);
}
