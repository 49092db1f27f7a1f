using Raylib_cs;

namespace Windage.Engine.Rendering;

/// <summary>A picture that a camera draws into, for showrooms and lenses; afterwards a texture like any other.</summary>
/// <param name="width">In pixels.</param>
/// <param name="height">In pixels.</param>
/// <param name="isMask">Holds one value a pixel and no depth: a fraction of the memory to clear and to read.</param>
/// <param name="isFlat">Only passes are drawn into it, which need no depth.</param>
public sealed class RenderTarget(int width, int height, bool isMask = false, bool isFlat = false) : Texture(width, height)
{
    private const FramebufferAttachTextureType RenderBuffer = (FramebufferAttachTextureType)200;
    private static readonly List<RenderTarget> Free = [];
    private uint frame;

    private readonly bool isFlat = isFlat || isMask;

    internal uint Frame => Id == 0 ? 0 : frame;

    /// <summary>One for the picture that is being drawn; give it back when the picture is done.</summary>
    public static RenderTarget Rent(int width, int height, bool isFlat = false)
    {
        int at = -1;
        for (int i = 0; i < Free.Count; i++)
            if (Free[i].Width == width && Free[i].Height == height && Free[i].isFlat == isFlat)
                at = i;
        if (at < 0)
        {
            // A resized window asks for new ones: the old sizes are not coming back.
            for (int i = Free.Count - 1; i >= 0; i--)
            {
                if (Free[i].Width == width && Free[i].Height == height)
                    continue;
                Free[i].Unload();
                Free.RemoveAt(i);
            }
            return new RenderTarget(width, height, isFlat: isFlat);
        }
        RenderTarget found = Free[at];
        Free.RemoveAt(at);
        return found;
    }

    public void Return() => Free.Add(this);

    private protected override unsafe void Upload()
    {
        id = Rlgl.LoadTexture(null, Width, Height, isMask ? PixelFormat.UncompressedGrayscale : PixelFormat.UncompressedR8G8B8A8, 1);
        SetFilter(mipmaps: false, repeats: false);
        frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(frame, id, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (!isFlat)
            Rlgl.FramebufferAttach(frame, Rlgl.LoadTextureDepth(Width, Height, true), FramebufferAttachType.Depth, RenderBuffer, 0);
    }

    internal override void Unload()
    {
        if (IsThere)
            Rlgl.UnloadFramebuffer(frame); // takes the depth buffer along
        base.Unload();
    }
}
