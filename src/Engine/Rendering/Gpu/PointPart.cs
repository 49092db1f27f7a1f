using Raylib_cs;

namespace Windage.Engine.Rendering.Gpu;

/// <summary>One part of a point as a shader gets it: so many numbers from there on.</summary>
/// <param name="IsShare">Whole numbers become shares of their greatest.</param>
internal readonly record struct PointPart(uint Location, int Numbers, int Type, int Offset, bool IsShare = true)
{
    public const int Float = Rlgl.FLOAT, Byte = Rlgl.UNSIGNED_BYTE, SignedByte = 0x1400, Short = 0x1402;

    /// <summary>Tells the vertex array in force what the points of the buffer in force are made of.</summary>
    public static void Describe(ReadOnlySpan<PointPart> parts, int stride)
    {
        foreach (PointPart part in parts)
        {
            Rlgl.SetVertexAttribute(part.Location, part.Numbers, part.Type, part.IsShare, stride, part.Offset);
            Rlgl.EnableVertexAttribute(part.Location);
        }
    }
}
