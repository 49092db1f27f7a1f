using Windage.Engine.Rendering.Gpu;

namespace Windage.Engine.Rendering;

/// <summary>Keeps what is in the middle of the screen, to be shown again elsewhere.</summary>
/// <param name="width">In pixels.</param>
/// <param name="height">In pixels.</param>
public sealed unsafe class ScreenCopy(int width, int height) : Texture(width, height)
{
    private const int Texture2D = 0x0DE1;
    private static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void> Copy =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, void>)GraphicsCard.Find("glCopyTexSubImage2D");

    /// <summary>False where the system has no way to do it.</summary>
    public static bool IsPossible => Copy != null;

    /// <summary>Takes one that nobody sees: a processor that draws translates a shader for it.</summary>
    internal static void Rehearse()
    {
        if (!IsPossible)
            return;
        ScreenCopy speck = new(1, 1);
        speck.Take();
        speck.Unload();
    }

    /// <summary>To be called while a picture is drawn, such as from a camera's hook.</summary>
    public void Take()
    {
        ShaderProgram.SetTexture(0, Id);
        Copy(Texture2D, 0, 0, 0, (Screen.Width - Width) / 2, (Screen.Height - Height) / 2, Width, Height);
    }
}
