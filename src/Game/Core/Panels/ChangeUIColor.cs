namespace Windage.Core.Panels;

/// <summary>Keeps its picture in a colour that clips may change, whatever else tints it.</summary>
public sealed class ChangeUIColor : Component
{
    private Image? image;

    public Color color { get; set; } = Color.White;

    protected override void OnStart() => image = Get<Image>();

    protected override void LateTick()
    {
        if (image)
            image.Tint = color;
    }
}
