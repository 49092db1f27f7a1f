using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>What moving things keep the sun from, as a picture taken from the sun.</summary>
internal sealed class ShadowMask
{
    /// <summary>After more of them one would see a shadow come behind whoever casts it.</summary>
    private const int MostTicks = 2;

    /// <summary>Balls round the things in it.</summary>
    public List<(Vector3 Centre, float Radius)> Casters { get; } = [];

    /// <summary>Where it is read for a place in the world; nothing casts a shadow while they are zero.</summary>
    public Vector4 U { get; set; }
    public Vector4 V { get; set; }

    public RenderTarget? Picture { get; private set; }

    /// <summary>For whose picture it was taken.</summary>
    public Camera? Camera { get; private set; }

    private int tick;

    /// <param name="tick">Of the picture that would look into it.</param>
    /// <param name="hasWaited">One picture has passed in which it could have been renewed.</param>
    public bool IsRecent(int tick, bool hasWaited = false) => Camera is not null && tick - this.tick <= MostTicks + (hasWaited ? 1 : 0);

    /// <summary>Nothing is in it until somebody casts a shadow.</summary>
    public void Clear(Camera camera, int tick)
    {
        (Camera, this.tick, U, V) = (camera, tick, default, default);
        Casters.Clear();
    }

    /// <summary>Ready to be drawn into; a new one is clear.</summary>
    public void Make(int pixels)
    {
        if (Picture?.Width == pixels)
            return;
        Picture?.Unload();
        Picture = new RenderTarget(pixels, pixels, isMask: true);
        ScreenPass.Begin(Picture, 0, 0);
        Renderer.Clear(Color.Clear, color: true);
    }
}
