using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

[Requires(typeof(UiRect))]
public sealed class Slider : Component
{
    private float value;

    public float Min { get; set; }
    public float Max { get; set; } = 1;
    public bool Interactable { get; set; } = true;
    [Child(Optional = true)] public SceneObject? Knob { get; set; }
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
}
