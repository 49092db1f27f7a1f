using System.Numerics;
using Raylib_cs;
using Windage.Engine.Rendering.Gpu;

namespace Windage.Engine.Rendering;

/// <summary>Covers a whole picture with a material. The shader includes "screen.glsl".</summary>
public static class ScreenPass
{
    private static readonly QuadBatch Quad = new(1);
    private static readonly View Plain = new();

    /// <summary>Draws a picture through a material, onto the screen or into another picture: for hooks of cameras.</summary>
    public static void Draw(Material material, Texture source, RenderTarget? onto = null)
    {
        int width = onto?.Width ?? Screen.Width, height = onto?.Height ?? Screen.Height;
        Begin(onto, Screen.Width, Screen.Height);
        Plain.LookAtScreen(width, height);
        Draw(Plain, material, source, 1);
        Begin(null, Screen.Width, Screen.Height);
    }

    /// <summary>Without a source it is blended over what is there.</summary>
    internal static void Draw(View view, Material material, Texture? source, float strength)
    {
        DrawState.Flat(blend: source is null);
        ShaderProgram program = material.ProgramFor(bones: false);
        program.Use(view);
        material.Apply(program);
        ShaderProgram.Set(program.Locate("strength"), strength);
        ShaderProgram.Set(program.Locate("size"), new Vector4(view.Width, view.Height, 1f / view.Width, 1f / view.Height));
        if (source is not null)
            ShaderProgram.SetTexture(0, source.Id);
        Quad.Add(new(new(-1, -1, 0), new(0, 0), ~0u), new(new(-1, 1, 0), new(0, 1), ~0u), new(new(1, 1, 0), new(1, 1), ~0u), new(new(1, -1, 0), new(1, 0), ~0u));
        Quad.Flush();
    }

    /// <summary>From now on everything is drawn there; none is the screen.</summary>
    internal static void Begin(RenderTarget? onto, int screenWidth, int screenHeight)
    {
        if (onto is null)
            Rlgl.DisableFramebuffer();
        else
            Rlgl.EnableFramebuffer(onto.Frame);
        Rlgl.Viewport(0, 0, onto?.Width ?? screenWidth, onto?.Height ?? screenHeight);
    }
}
