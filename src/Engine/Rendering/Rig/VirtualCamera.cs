using System.Numerics;
using Windage.Engine.Navigation;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Rig;

/// <summary>
/// A point of view that places itself: beside what it follows, or on a path, and turned to what it looks at. Without any of these it stays where
/// it was put. A <see cref="CameraDriver"/> brings the real camera here.
/// </summary>
public sealed class VirtualCamera : CameraShot
{
    public SceneObject? Follow { get; set; }

    /// <summary>From what it follows, in the world's axes.</summary>
    public Vector3 Offset { get; set; }
    public SceneObject? Target { get; set; }

    /// <summary>Degrees above the picture's middle where the target is seen.</summary>
    public float Raised { get; set; }
    public float FieldOfView { get; set; } = 46;

    /// <summary>Keeps to this path: at the place nearest to what it follows, else at <see cref="PathPosition"/>.</summary>
    public CameraPath? Path { get; set; }

    /// <summary>0 at the path's start, 1 at its end.</summary>
    public float PathPosition { get; set; }

    /// <summary>Never lower above the ground than this, wherever its way would lead it.</summary>
    public float Above { get; set; }

    /// <summary>Works out where it is now; the driver asks for it after everything else has moved.</summary>
    public void Place()
    {
        float roll = 0;
        if (Path)
        {
            if (Follow)
                PathPosition = Path.NearestTo(Follow.Position);
            Object.Position = Path.PointAt(PathPosition);
            roll = Path.RollAt(PathPosition);
        }
        else if (Follow)
        {
            Object.Position = Follow.Position + Offset;
        }
        if (Above > 0 && Ground.Current is { } ground && Object.Position is var place && ground.HeightAt(place.X, place.Z) + Above is var lowest && place.Y < lowest)
            Object.Position = place with { Y = lowest };
        if (Target)
            Object.LookAt(Target.Position);
        if (Target && Raised != 0)
            Object.Rotation = Quaternion.Normalize(Object.Rotation * Angles.FromEuler(Raised, 0, 0));
        if (roll != 0)
            Object.Rotation = Quaternion.Normalize(Object.Rotation * Angles.FromEuler(0, 0, roll));
    }

    internal override VirtualCamera At(float seconds, out float blend)
    {
        blend = 0;
        return this;
    }
}
