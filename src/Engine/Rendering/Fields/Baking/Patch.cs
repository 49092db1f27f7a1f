using System.Numerics;
using System.Runtime.InteropServices;

namespace Windage.Engine.Rendering.Fields.Baking;

/// <summary>A lit point as the graphics card gets it. Places are shares of the patch's size.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
internal struct PatchPoint
{
    public short X, Y, Z, Phase;

    /// <summary>Light, see <see cref="Paint.Pack(Vector3, byte)"/>; alpha is how far the wind moves it.</summary>
    public uint Light;
}

/// <param name="Bright">Whether each point is a petal's or the like, which stands out among blades; only grass is asked, for finding what the hunter sees.</param>
internal readonly record struct PatchMesh(PatchPoint[] Points, ushort[] Indices, bool[] Bright);

/// <summary>Props that stand together and are drawn together, in three stages of detail from coarse to fine.</summary>
/// <param name="Reach">Half the size of the cube that its points are counted in, in metres.</param>
/// <param name="Half">Half the size of the box that holds it.</param>
/// <param name="Azimuth">Middle and half width of the slice that holds it, seen from the viewer, in degrees.</param>
internal sealed record Patch(bool IsGrass, Vector3 Centre, float Reach, Vector3 Half, Vector2 Azimuth, PatchMesh[] Details)
{
    /// <summary>None for what lies behind the viewer.</summary>
    public SeenPart? Seen { get; init; }
}
