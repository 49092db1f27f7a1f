using Windage.Engine.Ui;

namespace Windage.Core.Panels;

/// <summary>Fades its object; what can't be seen can't be touched.</summary>
public sealed class TweenCanvasAlpha : CurveTween
{
    private UiGroup? group;

    public float from { get; set; } = 1;
    public float to { get; set; } = 1;

    protected override void Show(float way)
    {
        group ??= Object.GetOrAdd<UiGroup>();
        group.Alpha = from + (to - from) * way;
        group.BlocksTouches = group.Alpha != 0;
    }
}
