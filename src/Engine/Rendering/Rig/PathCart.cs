using Windage.Engine.Animation;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Rig;

/// <summary>Carries its object along a path.</summary>
public sealed class PathCart : Component
{
    public CameraPath? Path { get; set; }

    /// <summary>0 at the path's start, 1 at its end.</summary>
    public float Position { get; set; }

    /// <summary>Paths a second.</summary>
    public float Speed { get; set; }

    /// <summary>How it sets off and arrives.</summary>
    public Ease Ease { get; set; }

    /// <summary>From the start to the end in so many seconds.</summary>
    public void Travel(float seconds)
    {
        Position = 0;
        Speed = 1 / Math.Max(seconds, 1e-3f);
    }

    // With the picture, not with the fixed steps: what a camera rides on must not judder.
    protected internal override void Tick()
    {
        Position = Math.Clamp(Position + Speed * Time.Delta, 0, 1);
        if (Path)
            Object.Position = Path.PointAt(Ease.At(Position));
    }
}
