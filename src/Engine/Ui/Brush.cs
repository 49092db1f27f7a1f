using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>How one object is to be painted: its pose, and what all above it add.</summary>
internal readonly struct Brush
{
    /// <summary>From places counted from the object's pivot to pixels.</summary>
    public Matrix4x4 Pose { get; init; }

    /// <summary>Pixels to a unit of the canvas.</summary>
    public float Scale { get; init; }
    public float Alpha { get; init; }
    public float Grey { get; init; }

    /// <summary>Left, bottom, right, top, in pixels.</summary>
    public Vector4 Clip { get; init; }
    public float Soft { get; init; }

    /// <summary>The button above is held: what sinks sinks.</summary>
    public bool Held { get; init; }

    /// <summary>Neither turned nor resized, so that pixels can lie on pixels.</summary>
    public bool IsStraight => Pose.M12 == 0 && Pose.M13 == 0 && Pose.M14 == 0 && MathF.Abs(Pose.M11 - Scale) < 0.001f && MathF.Abs(Pose.M22 - Scale) < 0.001f;

    /// <summary>From pixels, counted from a place of the object, to pixels of the screen.</summary>
    public Matrix4x4 PixelsFrom(Vector2 corner)
    {
        Matrix4x4 m = Pose;
        m.W = Pose.X * corner.X + Pose.Y * corner.Y + Pose.W;
        (m.X, m.Y) = (m.X / Scale, m.Y / Scale);
        if (IsStraight)
            (m.M41, m.M42) = (MathF.Round(m.M41), MathF.Round(m.M42));
        return m;
    }

    public uint Mix(Color color) => color.WithAlpha(color.A * Alpha).ToBytes();

    /// <summary>As the corners carry it, but for the page.</summary>
    public uint Effect(bool additive = false) => (uint)(Math.Clamp(Grey, 0, 1) * 255) | (additive ? 0xff00u : 0) | (uint)Math.Clamp(Soft, 0, 255) << 16;
}
