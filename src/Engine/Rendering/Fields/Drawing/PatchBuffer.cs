/*
 * Keeps one mesh on the graphics card as a vertex array with its point and index buffers, and
 * draws all or part of it. Draw binds the array itself, but the static DrawPart takes whichever
 * array is bound, so Use has to come before it.
 */
using Raylib_cs;
using Windage.Engine.Rendering.Gpu;

namespace Windage.Engine.Rendering.Fields.Drawing;

/// <summary>Points and triangles on the graphics card, in whatever form suits them.</summary>
internal sealed unsafe class PatchBuffer
{
    private readonly uint array, points, indices;

    public PatchBuffer(ReadOnlySpan<byte> points, int stride, ReadOnlySpan<PointPart> parts, ReadOnlySpan<byte> indices)
    {
        Indices = indices.Length / sizeof(ushort);
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (byte* first = points)
            this.points = Rlgl.LoadVertexBuffer(first, points.Length, false);
        // Describes the point buffer loaded just before, so it has to stay after that and while
        // the array is bound.
        PointPart.Describe(parts, stride);
        fixed (byte* first = indices)
            this.indices = Rlgl.LoadVertexBufferElement(first, indices.Length, false);
        Rlgl.DisableVertexArray();
    }

    public int Indices { get; }

    /// <param name="share">Less than 1 leaves the last triangles out.</param>
    public void Draw(float share = 1)
    {
        // Rounds down to whole triangles: 7 of them at a share of 0.5 leave 3.
        int triangles = (int)(Indices / 3 * share);
        if (triangles == 0)
            return;
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArrayElements(0, triangles * 3, null);
        DrawCounts.Add(triangles);
    }

    /// <summary>Makes it ready for <see cref="DrawPart"/>.</summary>
    public void Use() => Rlgl.EnableVertexArray(array);

    /// <summary>
    /// Both numbers count indices, neither bytes nor triangles.
    /// </summary>
    public static void DrawPart(int first, int count)
    {
        Rlgl.DrawVertexArrayElements(first, count, null);
        DrawCounts.Add(count / 3);
    }

    public void Unload()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(points);
        Rlgl.UnloadVertexBuffer(indices);
    }
}
