using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>The rectangle of an interface object within its parent's. Units are those of the 640 × 1136 reference screen, y up.</summary>
public sealed class UiRect : Component
{
    /// <summary>The parent's corners it is tied to, 0 to 1; equal ones pin it to a point, different ones stretch it.</summary>
    public Vector2 AnchorMin { get; set; } = new(0.5f);
    public Vector2 AnchorMax { get; set; } = new(0.5f);
    public Vector2 Pivot { get; set; } = new(0.5f);

    /// <summary>The pivot's offset from the anchor.</summary>
    public Vector2 Anchored { get; set; }

    /// <summary>Own size where pinned, difference to the anchored span where stretched. NaN takes the content's natural size.</summary>
    public Vector2 SizeDelta { get; set; } = new(float.NaN);

    /// <summary>The whole place in one text: anchor, offset, size, as in "tl 14,-16 80x96".</summary>
    [Short("at", Adds = true)]
    public string Place { get => ""; set { } }

    /// <summary>As laid out.</summary>
    [Hidden] public Vector2 Size => default;

    protected internal override void OnCreated() => Object.Rect = this;

    /// <summary>Game code moved the object itself; the anchored offset follows.</summary>
    internal void PositionWasSet() { }
}
