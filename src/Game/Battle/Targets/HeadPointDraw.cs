namespace Windage.Battle.Targets;

/// <summary>Marks an animal's head for whatever flies there, and how far before it that stops.</summary>
public sealed class HeadPointDraw : Component
{
    /// <summary>Units, for a marker of the usual size.</summary>
    public float s_range { get; set; } = 1.5f;

    public float GetRange() => s_range * GetMax(Object.LocalScale);

    public static float GetMax(Vector3 size) => MathF.Max(size.X, MathF.Max(size.Y, size.Z));
}
