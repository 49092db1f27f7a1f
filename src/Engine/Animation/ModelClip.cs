using System.Globalization;
using System.Numerics;

namespace Windage.Engine.Animation;

/// <summary>A call that a clip makes at a time: a method by name, with an optional argument.</summary>
public readonly record struct ClipEvent(float Time, string Method, object? Argument = null)
{
    /// <summary>An integer, a number, a text, or none.</summary>
    internal static object? ParseArgument(string? text) => text switch
    {
        null or "" => null,
        _ when int.TryParse(text, CultureInfo.InvariantCulture, out int i) => i,
        _ when float.TryParse(text, CultureInfo.InvariantCulture, out float f) => f,
        _ => text,
    };
}

/// <summary>A movement of a model's bones, sampled at a steady rate.</summary>
public sealed class ModelClip
{
    public required string Name { get; init; }
    public required float Length { get; init; }
    public required int FrameCount { get; init; }
    public bool Loops { get; init; }

    /// <summary>Frame by frame, bone by bone.</summary>
    public required Vector3[] Positions { get; init; }
    public required Quaternion[] Rotations { get; init; }
    public Vector3[] Scales { get; init; } = [];
    public ClipEvent[] Events { get; init; } = [];

    /// <summary>Ground covered in a second at speed 1, so that feet don't slide.</summary>
    public float GroundSpeed { get; init; }
}
