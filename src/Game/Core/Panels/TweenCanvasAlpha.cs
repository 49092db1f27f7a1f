namespace Windage.Core.Panels;

/// <summary>Fades its object; what can't be seen can't be touched.</summary>
public sealed class TweenCanvasAlpha : CurveTween
{
    private UiGroup? group;

    public float from { get; set; } = 1;
    public float to { get; set; } = 1;

    private UiGroup Group => group ??= Object.GetOrAdd<UiGroup>();

    public void ModifyRayCast() => Group.BlocksTouches = Group.Alpha != 0;

    protected override void Show(float way)
    {
        Group.Alpha = from + (to - from) * way;
        // Nothing can be pressed before it is there.
        if (way is 0 or 1)
            ModifyRayCast();
    }
}
