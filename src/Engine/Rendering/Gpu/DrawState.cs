using Raylib_cs;

namespace Windage.Engine.Rendering.Gpu;

internal enum Cull : byte { Back, Front, None }

/// <summary>How triangles meet what is already in the picture. Repeating the state in force costs nothing.</summary>
internal static class DrawState
{
    private static bool test, write, blend;
    private static Cull cull;

    /// <summary>Hides and is hidden; the usual state of solid things.</summary>
    public static void Solid(Cull cull = Cull.Back) => Set(test: true, write: true, blend: false, cull);

    /// <summary>
    /// Is hidden by solid things but hides nothing. Shaders give colours multiplied by alpha: alpha 1 covers, 0 adds light.
    /// </summary>
    public static void SeeThrough() => Set(test: true, write: false, blend: true, Cull.None);

    /// <summary>Over everything.</summary>
    public static void Flat(bool blend = true) => Set(test: false, write: false, blend, Cull.None);

    public static void Set(bool test, bool write, bool blend, Cull cull)
    {
        if (DrawState.test != test)
            Switch(DrawState.test = test, Rlgl.EnableDepthTest, Rlgl.DisableDepthTest);
        if (DrawState.write != write)
            Switch(DrawState.write = write, Rlgl.EnableDepthMask, Rlgl.DisableDepthMask);
        if (DrawState.blend != blend)
            Switch(DrawState.blend = blend, Rlgl.EnableColorBlend, Rlgl.DisableColorBlend);
        if (DrawState.cull == cull)
            return;
        if (cull == Cull.None || DrawState.cull == Cull.None)
            Switch(cull != Cull.None, Rlgl.EnableBackfaceCulling, Rlgl.DisableBackfaceCulling);
        // Our front faces are clockwise on screen, which the graphics card takes for backs.
        if (cull != Cull.None)
            Rlgl.SetCullFace(cull == Cull.Back ? 0 : 1);
        DrawState.cull = cull;
    }

    /// <summary>Brings the card into a known state, whatever Raylib left behind.</summary>
    public static void Reset()
    {
        (test, write, blend, cull) = (false, false, false, Cull.None);
        Rlgl.DisableDepthTest();
        Rlgl.DisableDepthMask();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
    }

    private static void Switch(bool on, Action enable, Action disable)
    {
        if (on)
            enable();
        else
            disable();
    }
}
