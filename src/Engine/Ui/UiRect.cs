using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>The rectangle of an interface object within its parent's. Units are those of the 640 × 1136 reference screen, y up.</summary>
public sealed class UiRect : Component
{
    /// <summary>The parent's corners it is tied to, 0 to 1; equal ones pin it to a point, different ones stretch it.</summary>
    public Vector2 AnchorMin { get; set; } = new(0.5f);
    public Vector2 AnchorMax { get; set; } = new(0.5f);

    /// <summary>The point that scale and turns leave in place; also the object's position.</summary>
    public Vector2 Pivot { get; set; } = new(0.5f);

    /// <summary>The pivot's offset from the anchor.</summary>
    public Vector2 Anchored { get; set; }

    /// <summary>Own size where pinned, difference to the anchored span where stretched. NaN takes the content's natural size.</summary>
    public Vector2 SizeDelta { get; set; } = new(float.NaN);

    /// <summary>The whole place in one text: anchor, offset, size, as in "tl 14,-16 80x96"; "*-40x80" is the parent's width less 40, 80 high.</summary>
    [Short("at", Adds = true)]
    public string Place { get => ""; set { } }

    /// <summary>Moves by this while the button above it is held: the face sinks into its frame.</summary>
    public Vector2 Press { get; set; }

    /// <summary>Share of the free room that it takes in a row or column; 0 keeps its own size.</summary>
    public float Flex { get; set; }

    /// <summary>The lower left and upper right corner's offset from the anchored corners.</summary>
    [Hidden] public Vector2 OffsetMin { get; set; }
    [Hidden] public Vector2 OffsetMax { get; set; }

    /// <summary>As laid out; what changed since the last frame is laid out first.</summary>
    [Hidden] public Vector2 Size => default;

    /// <summary>The rectangle's middle on the screen, in pixels from the bottom left.</summary>
    [Hidden] public Vector2 ScreenPoint => default;

    /// <summary>Whether a screen point, in pixels, lies inside.</summary>
    public bool Contains(Vector2 pixels) => false;

    protected internal override void OnCreated() => Object.Rect = this;

    /// <summary>Game code moved the object itself; the anchored offset follows.</summary>
    internal void PositionWasSet() { }
}
