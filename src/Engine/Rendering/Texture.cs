using Raylib_cs;
using Windage.Engine.Rendering.Gpu;

namespace Windage.Engine.Rendering;

/// <summary>A picture for the graphics card, from plain pixels: four bytes each, red first, rows from the bottom up.</summary>
public unsafe class Texture
{
    private byte[]? pixels;
    private readonly bool repeats, mipmaps;
    private protected uint id;
    private int madeFor;
    private CardPiece? piece;

    public Texture(int width, int height, byte[] pixels, bool repeats = false, bool mipmaps = false) : this(width, height) =>
        (this.pixels, this.repeats, this.mipmaps) = (pixels, repeats, mipmaps);

    private protected Texture(int width, int height) => (Width, Height) = (Math.Max(width, 1), Math.Max(height, 1));

    public int Width { get; }
    public int Height { get; }

    /// <summary>Its name on the graphics card. The first one to ask has it uploaded, and the pixels are let go.</summary>
    internal uint Id
    {
        get
        {
            if (!IsThere)
            {
                madeFor = GraphicsCard.Generation;
                Upload();
            }
            return id;
        }
    }

    /// <summary>With an earlier window it is gone, and its name may be another's by now.</summary>
    private protected bool IsThere => id != 0 && madeFor == GraphicsCard.Generation;

    internal virtual void Unload()
    {
        if (IsThere)
            Rlgl.UnloadTexture(id);
        piece?.Forget();
        id = 0;
    }

    private protected virtual void Upload()
    {
        // After an earlier window there are no pixels any more.
        bool halves = mipmaps && pixels is not null && SmallerCopies.ArePossible(Width, Height);
        fixed (byte* first = pixels)
        {
            id = halves ? SmallerCopies.Load(Width) : Rlgl.LoadTexture(first, Width, Height, PixelFormat.UncompressedR8G8B8A8, 1);
            if (halves)
                Rlgl.UpdateTexture(id, 0, 0, Width, Height, PixelFormat.UncompressedR8G8B8A8, first);
        }
        piece = new CardPiece(id, Rlgl.UnloadTexture);
        if (halves)
        {
            SmallerCopies.Add(id, 1, 0, pixels, Width, Height);
        }
        else if (mipmaps)
        {
            int levels;
            Rlgl.GenTextureMipmaps(id, Width, Height, PixelFormat.UncompressedR8G8B8A8, &levels);
        }
        pixels = null;
        SetFilter(mipmaps, repeats);
    }

    private protected void SetFilter(bool mipmaps, bool repeats)
    {
        int wrap = repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, wrap);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, mipmaps ? Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR);
    }
}
