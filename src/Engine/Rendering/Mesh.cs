using System.Numerics;

namespace Windage.Engine.Rendering;

/// <summary>
/// Triangles as numbers, in our left-handed space: a front face is clockwise on screen. At most 65,536 vertices, since indices have 16 bits.
/// Meshes without texture take their colours from the vertices.
/// </summary>
public sealed class Mesh
{
    public required Vector3[] Positions { get; init; }
    public required Vector3[] Normals { get; init; }
    public required ushort[] Indices { get; init; }

    /// <summary>Fewer triangles over the same points, for eyes a few steps away; empty where all are needed.</summary>
    public ushort[] Coarse { get; init; } = [];

    /// <summary>Red lowest, see <see cref="Scene.Color.ToBytes"/>.</summary>
    public uint[] Colors { get; init; } = [];
    public Vector2[] Uvs { get; init; } = [];

    /// <summary>Four bones a vertex and their weights; empty for rigid meshes.</summary>
    public byte[] Bones { get; init; } = [];
    public float[] Weights { get; init; } = [];

    public string Name { get; init; } = "";

    /// <summary>
    /// The bone that carries a rigid mesh of a model with bones; −1 for none. Its vertices too lie in the model's space at rest, so it
    /// is drawn with the same matrix that bends skinned ones: inverse bind, then the bone's pose.
    /// </summary>
    public int Bone { get; init; } = -1;

    /// <summary>What the drawing side keeps for it, such as buffers on the graphics card.</summary>
    internal object? Drawn { get; set; }

    public bool IsSkinned => Bones.Length > 0;
}
