using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

public enum QualityClass : byte { Low, MiddleLow, MiddleHigh, High }

/// <summary>The quality class in use.</summary>
public static class Quality
{
    private static readonly PerGame<QualityClass> Chosen = new(QualityClass.MiddleLow);

    public static QualityClass Class { get => Chosen; set => Chosen.Value = value; }

    /// <summary>Pixels across that outdoor pictures are drawn with, to those of the window.</summary>
    public static float Scale => Class == QualityClass.Low ? 0.7f : 1;

    /// <summary>Whether a pass has to smooth the edges of the finished picture; a real graphics card does so while it draws.</summary>
    internal static bool SmoothsEdges => Class == QualityClass.High && GraphicsCard.IsSoftware;
}
