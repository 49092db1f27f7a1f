using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>The size of the picture in pixels; a world without a window has the reference size.</summary>
public static class Screen
{
    private static ScreenSize Size => World.Current.Shared<ScreenSize>();

    public static int Width => Size.Width;
    public static int Height => Size.Height;

    /// <summary>What notches and rounded corners take at the left, top, right and bottom, in pixels. A window has none.</summary>
    public static Vector4 Notches { get => Size.Notches; set => Size.Notches = value; }

    public static void Resize(int width, int height) => (Size.Width, Size.Height) = (Math.Max(width, 1), Math.Max(height, 1));

    private sealed class ScreenSize
    {
        public int Width = 640, Height = 1136;
        public Vector4 Notches;
    }
}
