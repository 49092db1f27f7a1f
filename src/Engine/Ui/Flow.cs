using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

[Flags]
public enum Sides : byte { Centre = 0, Left = 1, Right = 2, Top = 4, Bottom = 8 }

/// <summary>Lays its active children out one after the other; each one's own anchored position is added to its place.</summary>
[Requires(typeof(UiRect))]
public abstract class Flow : Component
{
    public float Gap { get; set; }

    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 Pad { get; set; }

    /// <summary>Where the children stand in the free room, as in "top left".</summary>
    public Sides Align { get; set; }
}

[Tag("row")]
public sealed class Row : Flow;

[Tag("col")]
public sealed class Column : Flow;

/// <summary>Rows of equally many cells.</summary>
[Tag("grid")]
public sealed class Grid : Flow
{
    [Short("cols")] public int Columns { get; set; } = 1;
}
