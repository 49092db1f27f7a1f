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

/// <summary>One canvas as quads, in drawing order, with a new run wherever another texture or material begins.</summary>
internal sealed class UiMesh
{
    /// <summary>Its pictures are on a page of the atlas or in a texture of their own; letters need neither.</summary>
    /// <param name="IsPlain">Only pictures, without letters, grey or masks: a shorter shader draws them.</param>
    public readonly record struct Run(int From, int Count, AtlasPage? Page, Texture? Texture, Material? Material, bool IsPlain);

    private UiCorner[] corners = new UiCorner[1024];
    private int count, runFrom;
    private object? source;
    private Material? material;

    /// <summary>Of the run that is being filled.</summary>
    public bool IsPlain { get; private set; }

    public List<Run> Runs { get; } = [];
    public ReadOnlySpan<UiCorner> Corners => corners.AsSpan(0, count);
    public int Quads => count / 4;

    public void Clear()
    {
        count = runFrom = 0;
        (source, material, IsPlain) = (null, null, false);
        Runs.Clear();
    }

    /// <summary>Four corners to fill, round the quad. Letters are at hand with any texture.</summary>
    public Span<UiCorner> Add(AtlasPage? page, Texture? texture, Material? withMaterial, bool plainly = false)
    {
        object? needed = texture ?? (page is { HoldsLetters: false } ? page : (object?)null);
        if (!ReferenceEquals(material, withMaterial) || IsPlain != plainly || needed is not null && source is not null && !ReferenceEquals(source, needed))
            End();
        (material, IsPlain) = (withMaterial, plainly);
        source ??= needed;
        if (count + 4 > corners.Length)
            Array.Resize(ref corners, corners.Length * 2);
        count += 4;
        return corners.AsSpan(count - 4, 4);
    }

    public void End()
    {
        if (count > runFrom)
            Runs.Add(new Run(runFrom / 4, (count - runFrom) / 4, source as AtlasPage, source as Texture, material, IsPlain));
        runFrom = count;
        source = null;
    }
}
