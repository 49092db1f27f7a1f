using System.Numerics;
using Raylib_cs;
using Windage.Engine.Rendering.Gpu;

namespace Windage.Engine.Rendering;

/// <summary>Covers a whole picture with a material. The shader includes "screen.glsl".</summary>
public static class ScreenPass
{
    private static readonly QuadBatch Quads = new(Columns * Rows);

    // For passes so soft that their vertices can carry them.
    private const int Columns = 12, Rows = 20;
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
    /// <param name="isGrid">Many vertices instead of four.</param>
    internal static void Draw(View view, Material material, Texture? source, float strength, bool isGrid = false)
    {
        DrawState.Flat(blend: source is null || material.IsSeeThrough);
        ShaderProgram program = material.ProgramFor(bones: false).Use(view);
        material.Apply(program);
        ShaderProgram.Set(program.Locate("strength"), strength);
        ShaderProgram.Set(program.Locate("size"), new Vector4(view.Width, view.Height, 1f / view.Width, 1f / view.Height));
        if (source is not null)
            ShaderProgram.SetTexture(0, source.Id);
        int columns = isGrid ? Columns : 1, rows = isGrid ? Rows : 1;
        for (int y = 0; y < rows; y++)
            for (int x = 0; x < columns; x++)
                Quads.Add(Corner(x, y), Corner(x, y + 1), Corner(x + 1, y + 1), Corner(x + 1, y));
        Quads.Flush();

        Corner Corner(int x, int y)
        {
            Vector2 uv = new(x / (float)columns, y / (float)rows);
            return new Corner(new Vector3(uv * 2 - Vector2.One, 0), uv, ~0u);
        }
    }

    /// <summary>Before anything is drawn onto the screen, which may still hold a picture that nobody has seen.</summary>
    internal static Action? ScreenWanted { get; set; }

    /// <summary>From now on everything is drawn there; none is the screen.</summary>
    internal static void Begin(RenderTarget? onto, int screenWidth, int screenHeight)
    {
        if (onto is null)
        {
            ScreenWanted?.Invoke();
            Rlgl.DisableFramebuffer();
        }
        else
        {
            Rlgl.EnableFramebuffer(onto.Frame);
        }
        Rlgl.Viewport(0, 0, onto?.Width ?? screenWidth, onto?.Height ?? screenHeight);
    }
}
