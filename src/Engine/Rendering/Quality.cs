using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

public enum QualityClass : byte { Low, MiddleLow, MiddleHigh, High }

/// <summary>The quality class in use.</summary>
public static class Quality
{
    private sealed class State
    {
        public QualityClass Class = QualityClass.MiddleLow;
        public Action<QualityClass>? Changed;
    }

    private static State Now => World.Current.Shared<State>();

    public static event Action<QualityClass> Changed
    {
        add => Now.Changed += value;
        remove => Now.Changed -= value;
    }

    /// <summary>Pixels across that outdoor pictures are drawn with, to those of the window.</summary>
    public static float Scale => Class == QualityClass.Low ? 0.7f : 1;

    /// <summary>Whether a pass has to smooth the edges of the finished picture; a real graphics card does so while it draws.</summary>
    internal static bool SmoothsEdges => Class == QualityClass.High && GraphicsCard.IsSoftware;

    public static QualityClass Class
    {
        get => Now.Class;
        set
        {
            if (Now.Class == value)
                return;
            Now.Class = value;
            Now.Changed?.Invoke(value);
        }
    }
}
