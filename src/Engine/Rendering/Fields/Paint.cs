using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Fields;

/// <summary>Colours as light, and back.</summary>
internal static class Paint
{
    public static readonly Vector3 Snow = new(0.82f, 0.87f, 0.95f), Bark = new(0.13f, 0.078f, 0.046f);

    public static Vector3 Light(Color color) => new(MathF.Pow(color.R, 2.2f), MathF.Pow(color.G, 2.2f), MathF.Pow(color.B, 2.2f));

    public static Vector3 Hex(uint color) =>
        Light(new Color((color >> 16 & 255) / 255f, (color >> 8 & 255) / 255f, (color & 255) / 255f));

    /// <summary>Light up to 2.5 as the root of its share: fine steps in the dark. The shaders square it again.</summary>
    public static byte Pack(float light) => (byte)(MathF.Sqrt(Math.Clamp(light / 2.5f, 0, 1)) * 255 + 0.5f);

    public static uint Pack(Vector3 light, byte alpha) => Pack(light.X) | (uint)Pack(light.Y) << 8 | (uint)Pack(light.Z) << 16 | (uint)alpha << 24;
}
