namespace Windage.Engine.Rendering.Gpu;

/// <summary>What the last picture cost, for measuring.</summary>
public static class DrawCounts
{
    public static int Draws { get; private set; }
    public static int Triangles { get; private set; }

    /// <summary>What its canvases took on the processor, in milliseconds.</summary>
    public static double Interface { get; internal set; }

    internal static void Add(int triangles)
    {
        Draws++;
        Triangles += triangles;
    }

    internal static void Reset() => (Draws, Triangles, Interface) = (0, 0, 0);
}
