using Windage.Engine.Rendering.Effects;

namespace Windage.DevTools.Tools;

/// <summary>A red line over the picture, through places of the screen: the way that a finger took.</summary>
[Requires(typeof(LineStrip))]
public sealed class GLDrawLines : Component
{
    private const float Stays = 3, BeforeNear = 1.05f;

    private LineStrip line = null!;

    protected override void OnCreated()
    {
        line = Require<LineStrip>();
        (line.Color, line.Width, line.LeastPixels) = (new Color(0.95f, 0.1f, 0.1f), 0, 3);
    }

    public void addPoint(Vector2 place)
    {
        if (place.Length() > 0.01f && Camera.Main is { } eye)
            line.Points.Add(Object.ToLocal(eye.ScreenToWorld(new Vector3(place, eye.Near * BeforeNear))));
    }

    /// <summary>After a while in which one can look at it.</summary>
    public void clearPoint() => Tween.Delay(Stays, delayClean, Object);

    private void delayClean() => line.Points.Clear();
}
