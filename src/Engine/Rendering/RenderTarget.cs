using Raylib_cs;

namespace Windage.Engine.Rendering;

/// <summary>A picture that a camera draws into, for showrooms and lenses; afterwards a texture like any other.</summary>
public sealed class RenderTarget(int width, int height) : Texture(width, height)
{
    private uint frame, depth;

    internal uint Frame => Id == 0 ? 0 : frame;

    private protected override unsafe void Upload()
    {
        id = Rlgl.LoadTexture(null, Width, Height, PixelFormat.UncompressedR8G8B8A8, 1);
        SetFilter(mipmaps: false, repeats: false);
        depth = Rlgl.LoadTextureDepth(Width, Height, true);
        frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(frame, id, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(frame, depth, FramebufferAttachType.Depth, (FramebufferAttachTextureType)200, 0);
    }

    internal override void Unload()
    {
        if (frame != 0)
            Rlgl.UnloadFramebuffer(frame); // takes the depth buffer along
        frame = 0;
        base.Unload();
    }
}
