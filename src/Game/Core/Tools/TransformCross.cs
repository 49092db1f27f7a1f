namespace Windage.Core.Tools;

/// <summary>A place, a turn in degrees and a size.</summary>
public readonly record struct TransformCross(Vector3 position, Vector3 rotation, Vector3 scale);
