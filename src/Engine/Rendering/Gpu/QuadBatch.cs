using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Windage.Engine.Rendering.Gpu;

/// <summary>A corner of a quad: place, place in the texture, colour with red lowest.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
internal readonly record struct Corner(Vector3 Position, Vector2 Uv, uint Color);

/// <summary>
/// Four-cornered pieces that change with every picture, such as particles and interface images: filled anew, drawn at once.
/// Shaders get them as attributes 0 (place), 1 (texture) and 3 (colour).
/// </summary>
internal sealed unsafe class QuadBatch
{
    /// <summary>As many as indices of 16 bits reach.</summary>
    public const int Most = 16384;

    // The card may still read the last one while the next is filled.
    private const int BufferCount = 4;

    private static uint indices;
    private static int indicesMadeFor = -1;

    private readonly uint[] arrays = new uint[BufferCount], buffers = new uint[BufferCount];
    private readonly int capacity;
    private readonly Corner[] corners;
    private int next, madeFor = -1;

    /// <param name="capacity">Quads that fit; a full batch draws itself.</param>
    public QuadBatch(int capacity = 2048)
    {
        this.capacity = Math.Min(capacity, Most);
        corners = new Corner[this.capacity * 4];
    }

    public int Count { get; private set; }
    public bool IsFull => Count == capacity;

    /// <summary>In order round the quad.</summary>
    public void Add(in Corner a, in Corner b, in Corner c, in Corner d)
    {
        if (IsFull)
            Flush();
        int at = Count++ * 4;
        (corners[at], corners[at + 1], corners[at + 2], corners[at + 3]) = (a, b, c, d);
    }

    /// <summary>Draws what has come together, with the program and state in force.</summary>
    public void Flush()
    {
        if (Count == 0)
            return;
        if (madeFor != GraphicsCard.Generation)
            Make();
        next = (next + 1) % BufferCount;
        fixed (Corner* first = corners)
            Rlgl.UpdateVertexBuffer(buffers[next], first, Count * 4 * sizeof(Corner), 0);
        Rlgl.EnableVertexArray(arrays[next]);
        Rlgl.DrawVertexArrayElements(0, Count * 6, null);
        DrawCounts.Add(Count * 2);
        Count = 0;
    }

    private void Make()
    {
        madeFor = GraphicsCard.Generation;
        for (int i = 0; i < BufferCount; i++)
        {
            arrays[i] = Rlgl.LoadVertexArray();
            Rlgl.EnableVertexArray(arrays[i]);
            buffers[i] = Rlgl.LoadVertexBuffer(null, corners.Length * sizeof(Corner), true);
            PointPart.Describe([new(0, 3, PointPart.Float, 0), new(1, 2, PointPart.Float, 12), new(3, 4, PointPart.Byte, 20)], sizeof(Corner));
            UseIndices();
        }
        Rlgl.DisableVertexArray();
    }

    /// <summary>Two triangles for each four corners.</summary>
    public static ushort[] Indices(int quads)
    {
        ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
        ushort[] all = new ushort[quads * 6];
        for (int i = 0; i < all.Length; i++)
            all[i] = (ushort)(i / 6 * 4 + corners[i % 6]);
        return all;
    }

    /// <summary>Gives the vertex array in force the indices that all quads share.</summary>
    public static void UseIndices()
    {
        if (indicesMadeFor == GraphicsCard.Generation)
        {
            Rlgl.EnableVertexBufferElement(indices);
            return;
        }
        indicesMadeFor = GraphicsCard.Generation;
        ushort[] all = Indices(Most);
        fixed (ushort* first = all)
            indices = Rlgl.LoadVertexBufferElement(first, all.Length * 2, false);
    }
}
