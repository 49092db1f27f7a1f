using System.Numerics;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>The rectangle of an interface object within its parent's. Units are those of the 640 × 1136 reference screen, y up.</summary>
public sealed partial class UiRect : Component
{
    private Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), anchored, sizeDelta = new(float.NaN);
    private float flex;

    /// <summary>The parent's corners it is tied to, 0 to 1; equal ones pin it to a point, different ones stretch it.</summary>
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Change(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Change(ref anchorMax, value);
    }

    /// <summary>The point that scale and turns leave in place; also the object's position.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value)
                return;
            Change(ref pivot, value);
            MarkStale();
        }
    }

    /// <summary>The pivot's offset from the anchor.</summary>
    public Vector2 Anchored
    {
        get => anchored;
        set
        {
            if (anchored == value)
                return;
            Vector3 at = Object.LocalPosition + new Vector3(value - anchored, 0);
            anchored = value;
            Object.PlaceByLayout(at);
        }
    }

    /// <summary>Own size where pinned, difference to the anchored span where stretched. NaN takes the content's natural size.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => Change(ref sizeDelta, value);
    }

    /// <summary>All of the above in one, as in "tl 14,-16 80x96".</summary>
    [Short("at", Adds = true)]
    public UiPlace Place
    {
        get => new() { AnchorMin = anchorMin, AnchorMax = anchorMax, Pivot = pivot, Offset = anchored, Size = sizeDelta };
        set
        {
            (AnchorMin, AnchorMax, Pivot, SizeDelta) = (value.AnchorMin, value.AnchorMax, value.Pivot, value.Size);
            Anchored = value.Offset;
        }
    }

    /// <summary>Both anchors at once: left, bottom, right, top.</summary>
    public Vector4 Anchors
    {
        get => new(anchorMin, anchorMax.X, anchorMax.Y);
        set => (AnchorMin, AnchorMax) = (new Vector2(value.X, value.Y), new Vector2(value.Z, value.W));
    }

    /// <summary>Moves by this while the button above it is held: the face sinks into its frame.</summary>
    public Vector2 Press { get; set; }

    /// <summary>For shapes that don't fill their rectangle: whether a local place belongs to it.</summary>
    [Hidden] public Func<Vector2, bool>? HitTest { get; set; }

    /// <summary>Share of the free room that it takes in a row or column; 0 keeps its own size.</summary>
    public float Flex
    {
        get => flex;
        set
        {
            flex = value;
            Replace();
        }
    }

    /// <summary>The lower left corner's offset from its anchor.</summary>
    [Hidden]
    public Vector2 OffsetMin
    {
        get => anchored - KnownSizeDelta * pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>The upper right corner's offset from its anchor.</summary>
    [Hidden]
    public Vector2 OffsetMax
    {
        get => anchored + KnownSizeDelta * (Vector2.One - pivot);
        set => SetOffsets(OffsetMin, value);
    }

    /// <summary>
    /// Puts its pictures into the atlas while it is still hidden. Done only when it shows, that would hold up the game: a processor that draws first
    /// has to finish what it has begun.
    /// </summary>
    public void FetchPictures()
    {
        // Games without a window run side by side, and the atlas is one for all.
        if (!Object.World.Shared<DrawList>().IsShown)
            return;
        foreach (Image image in Object.GetAllInChildren<Image>(inactive: true))
            image.Fetch();
    }

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        SizeDelta = max - min;
        Anchored = min + (max - min) * pivot;
    }

    private Vector2 KnownSizeDelta
    {
        get
        {
            Vector2 stretched = float.IsNaN(sizeDelta.X + sizeDelta.Y) ? Size - (anchorMax - anchorMin) * (Above is { } above ? above.Size : Vector2.Zero) : default;
            return new Vector2(float.IsNaN(sizeDelta.X) ? stretched.X : sizeDelta.X, float.IsNaN(sizeDelta.Y) ? stretched.Y : sizeDelta.Y);
        }
    }

    private void Change(ref Vector2 field, Vector2 value)
    {
        if (field == value || float.IsNaN(value.X) && float.IsNaN(value.Y) && float.IsNaN(field.X) && float.IsNaN(field.Y))
            return;
        field = value;
        Replace();
    }
}
