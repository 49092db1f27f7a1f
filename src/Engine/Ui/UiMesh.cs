using System.Numerics;
using System.Runtime.InteropServices;
using Windage.Engine.Rendering;

namespace Windage.Engine.Ui;

/// <summary>A corner as the interface's shader gets it. Places are pixels from the bottom left.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
internal struct UiCorner
{
    public Vector3 Position;
    public Vector2 Uv;

    /// <summary>The mask: left, bottom, right, top.</summary>
    public Vector4 Clip;

    /// <summary>Red lowest, not yet multiplied by alpha.</summary>
    public uint Color;

    /// <summary>Bytes: grey, additive, softness of the mask, and whether it is a letter.</summary>
    public uint Effect;

    /// <summary>For letters: the distance that is the edge, and how steeply distances rise in a pixel.</summary>
    public Vector2 Edge;
}

/// <summary>One canvas as quads, in drawing order, with a new run wherever texture or material change.</summary>
internal sealed class UiMesh
{
    public readonly record struct Run(int From, int Count, AtlasPage? Page, Texture? Texture, Material? Material);

    private UiCorner[] corners = new UiCorner[1024];
    private int count, runFrom;
    private AtlasPage? page;
    private Texture? texture;
    private Material? material;

    public List<Run> Runs { get; } = [];
    public ReadOnlySpan<UiCorner> Corners => corners.AsSpan(0, count);
    public int Quads => count / 4;

    public void Clear()
    {
        count = runFrom = 0;
        (page, texture, material) = (null, null, null);
        Runs.Clear();
    }

    /// <summary>Four corners to fill, round the quad. Letters lie on a page of their own that is always at hand, so they never end a run.</summary>
    public Span<UiCorner> Add(AtlasPage? onPage, Texture? onTexture, Material? withMaterial)
    {
        bool letter = onPage is { PixelBytes: 1 };
        if (!ReferenceEquals(material, withMaterial) || !letter && (!ReferenceEquals(texture, onTexture) || !ReferenceEquals(page, onPage)) && (page is not null || texture is not null))
            End();
        material = withMaterial;
        if (!letter)
            (page, texture) = (onPage, onTexture);
        if (count + 4 > corners.Length)
            Array.Resize(ref corners, corners.Length * 2);
        count += 4;
        return corners.AsSpan(count - 4, 4);
    }

    public void End()
    {
        if (count > runFrom)
            Runs.Add(new Run(runFrom / 4, (count - runFrom) / 4, page, texture, material));
        runFrom = count;
        (page, texture) = (null, null);
    }
}
