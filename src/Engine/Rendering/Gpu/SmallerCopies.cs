using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Windage.Engine.Rendering.Gpu;

/// <summary>
/// The ever smaller copies of a texture that far things are painted with, where the processor draws: its driver would take an eighth of a
/// second to make them, and hold the texture twice meanwhile.
/// </summary>
internal static unsafe class SmallerCopies
{
    private const int Texture2D = 0x0DE1, Rgba = 0x1908, Rgba8 = 0x8058, Bytes = 0x1401;

    private static readonly delegate* unmanaged<int, int, int, int, int, void> Reserve = (delegate* unmanaged<int, int, int, int, int, void>)GraphicsCard.Find("glTexStorage2D");
    private static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> Put = (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)GraphicsCard.Find("glTexSubImage2D");

    /// <summary>Only of squares whose side is a power of two.</summary>
    public static bool ArePossible(int width, int height) => width == height && BitOperations.IsPow2(width) && GraphicsCard.IsSoftware && Reserve != null && Put != null;

    /// <summary>An empty texture with room for all of them.</summary>
    public static uint Load(int side)
    {
        uint id = Rlgl.LoadTexture(null, 1, 1, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.EnableTexture(id);
        Reserve(Texture2D, BitOperations.Log2((uint)side) + 1, Rgba8, side, side);
        return id;
    }

    /// <summary>Halves some rows in place, again and again until one is left, and puts each size into its level of the texture.</summary>
    /// <param name="texture">Its name on the graphics card.</param>
    /// <param name="level">Of the first half.</param>
    /// <param name="y">Where that begins.</param>
    /// <param name="rows">Four bytes a pixel.</param>
    /// <param name="width">A power of two, as is the height.</param>
    /// <param name="height">Of these rows.</param>
    public static void Add(uint texture, int level, int y, Span<byte> rows, int width, int height)
    {
        const uint even = 0x00FF00FF, half = 0x00020002;
        Span<uint> all = MemoryMarshal.Cast<byte, uint>(rows);
        Rlgl.EnableTexture(texture);
        for (; height > 1; level++, y /= 2)
        {
            int to = 0;
            for (int j = 0; j < height; j += 2)
            {
                ReadOnlySpan<uint> above = all.Slice(j * width, width), below = all.Slice((j + 1) * width, width);
                for (int i = 0; i + 1 < above.Length; i += 2)
                {
                    // Two channels at a time, with room between them for the sum of four.
                    uint a = above[i], b = above[i + 1], c = below[i], d = below[i + 1];
                    uint low = (a & even) + (b & even) + (c & even) + (d & even) + half, high = (a >> 8 & even) + (b >> 8 & even) + (c >> 8 & even) + (d >> 8 & even) + half;
                    all[to++] = low >> 2 & even | (high >> 2 & even) << 8;
                }
            }
            (width, height) = (width / 2, height / 2);
            fixed (uint* first = all)
                Put(Texture2D, level, 0, y, width, height, Rgba, Bytes, first);
        }
    }
}
