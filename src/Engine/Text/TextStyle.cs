using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Text;

/// <summary>How a text looks. Lengths are in em, shares of the font size.</summary>
public sealed record TextStyle(string Name, FontFace Face)
{
    /// <summary>In units of the reference screen.</summary>
    public float Size { get; init; } = 24;

    /// <summary>From one line to the next.</summary>
    public float Line { get; init; } = 1.15f;

    /// <summary>Extra room between letters.</summary>
    public float Track { get; init; }

    /// <summary>Small letters are written as capitals.</summary>
    public bool Capitals { get; init; }

    /// <summary>At the top of the capitals and at their foot.</summary>
    public Color Top { get; init; } = Color.White;
    public Color Foot { get; init; } = Color.White;

    /// <summary>0 for none.</summary>
    public float Outline { get; init; }
    public Color OutlineColor { get; init; }

    /// <summary>A hard shadow's way, y up.</summary>
    public Vector2 Shadow { get; init; }
    public Color ShadowColor { get; init; }
}
