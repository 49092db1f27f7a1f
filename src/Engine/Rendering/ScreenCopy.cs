using Raylib_cs;
using Windage.Engine.Rendering.Gpu;

namespace Windage.Engine.Rendering;

/// <summary>Keeps what is in the middle of a camera's picture, to be shown again elsewhere.</summary>
/// <param name="width">In pixels.</param>
/// <param name="height">In pixels.</param>
public sealed unsafe class ScreenCopy(int width, int height) : Texture(width, height)
{
    private const int Texture2D = 0x0DE1;
    private static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void> Copy =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, void>)GraphicsCard.Find("glCopyTexSubImage2D");

    private static readonly Material Plain = new() { Shader = "copy" };
    private static readonly View Whole = new();
    private uint frame;
    private CardPiece? framePiece;

    /// <summary>False where the system has no way to do it.</summary>
    public static bool IsPossible => Copy != null;

    /// <summary>Takes one that nobody sees: a processor that draws translates a shader for it.</summary>
    internal static void Rehearse(RenderTarget? picture)
    {
        if (!IsPossible)
            return;
        ScreenCopy speck = new(1, 1);
        speck.Take(picture);
        speck.Unload();
    }

    /// <summary>To be called from the camera's hook after drawing.</summary>
    public void Take(Camera from) => Take(from.Picture);

    private void Take(RenderTarget? picture)
    {
        if (picture is null)
        {
            // The screen can only be copied once it is finished: a processor that draws waits for that.
            ShaderProgram.SetTexture(0, Id);
            Copy(Texture2D, 0, 0, 0, (Screen.Width - Width) / 2, (Screen.Height - Height) / 2, Width, Height);
            return;
        }
        // Makes the frame too.
        _ = Id;
        Rlgl.EnableFramebuffer(frame);
        // The whole picture at its size on the screen, of which only the middle falls in here.
        Rlgl.Viewport((Width - Screen.Width) / 2, (Height - Screen.Height) / 2, Screen.Width, Screen.Height);
        Whole.LookAtScreen(Screen.Width, Screen.Height);
        ScreenPass.Draw(Whole, Plain, picture, 1);
        ScreenPass.Begin(null, Screen.Width, Screen.Height);
    }

    private protected override void Upload()
    {
        // The first to ask may be the glass, in the middle of a picture: that goes on where it was.
        uint drawn = Rlgl.GetActiveFramebuffer();
        base.Upload();
        frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(frame, id, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        framePiece = new CardPiece(frame, Rlgl.UnloadFramebuffer);
        Rlgl.EnableFramebuffer(drawn);
    }

    internal override void Unload()
    {
        if (IsThere)
            Rlgl.UnloadFramebuffer(frame);
        framePiece?.Forget();
        base.Unload();
    }
}
