using System.Numerics;
using System.Runtime.InteropServices;

namespace Windage.Engine.Rendering.Fields.Baking;

/// <summary>
/// Eight heaps of cloud in one picture, without light: red and green are the way their surface looks, blue how bright it is by itself,
/// alpha how thick. So they can drift past the sun and be lit anew in every picture.
/// </summary>
internal static class CloudShapes
{
    public const int Across = 4, Down = 2, Width = 448, Height = 208;

    // In cloud widths.
    public const float Left = -0.75f, Right = 0.75f, Bottom = -0.12f, Top = 0.58f;

    public static byte[] Paint(int seed)
    {
        byte[] pixels = new byte[Across * Width * Down * Height * 4];
        Parallel.For(0, Across * Down * Height, line =>
        {
            int shape = line / Height, y = line % Height;
            Vector3[] balls = Balls(seed + shape * 13);
            int row = shape / Across * Height + y, column = shape % Across * Width;
            Span<uint> target = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan((row * Across * Width + column) * 4, Width * 4));
            for (int x = 0; x < Width; x++)
                target[x] = At(balls, Noise.Mix(Left, Right, (x + 0.5f) / Width), Noise.Mix(Top, Bottom, (y + 0.5f) / Height), seed + shape * 13);
        });
        return pixels;
    }

    /// <summary>Soft balls on a flat base: x, y and radius.</summary>
    private static Vector3[] Balls(int seed)
    {
        Chance chance = new(seed);
        Vector3[] balls = new Vector3[9 + chance.Below(9)];
        for (int i = 0; i < balls.Length; i++)
        {
            float x = (i + 0.5f) / balls.Length * 2 - 1 + chance.Range(-0.1f, 0.1f);
            float radius = 0.09f + 0.17f * MathF.Pow(MathF.Max(0, 1 - x * x), 0.8f) * chance.Range(0.6f, 1.25f);
            balls[i] = new Vector3(x * 0.5f, radius * chance.Range(0.25f, 0.85f), radius);
        }
        return balls;
    }

    private static uint At(Vector3[] balls, float x, float y, int seed)
    {
        float fine = Noise.Layers(x * 17, y * 24, 4, seed + 73);
        float px = x + Noise.Layers(x * 5, y * 7.4f, 5, seed + 71) * 0.13f, py = y + Noise.Layers(x * 5 + 31, y * 7.4f, 5, seed + 72) * 0.13f;
        float thick = 0, weights = 0;
        Vector2 facing = default;
        foreach (Vector3 ball in balls)
        {
            Vector2 away = new Vector2(px - ball.X, py - ball.Y) / ball.Z;
            float inside = 1 - away.LengthSquared() / 1.35f;
            if (inside <= 0)
                continue;
            thick += inside * 0.9f;
            facing += away * inside * inside;
            weights += inside * inside;
        }
        if (thick <= 0)
            return 0x00808080;
        facing /= weights;
        float cover = Noise.Step(0.03f, 0.62f, thick + fine * 0.22f) * Noise.Step(-0.035f, 0.045f, py + fine * 0.033f);
        // Nothing may touch the picture's edge, or the cloud would end in a straight line.
        cover *= Noise.Step(Left, Left + 0.08f, x) * Noise.Step(Right, Right - 0.08f, x) * Noise.Step(Top, Top - 0.06f, y) * Noise.Step(Bottom, Bottom + 0.03f, y);
        float bright = 0.52f + 0.34f * facing.Y + 0.22f * fine - 0.12f * MathF.Min(thick, 2);
        return Byte(facing.X * 0.5f + 0.5f) | Byte(facing.Y * 0.5f + 0.5f) << 8 | Byte(bright) << 16 | Byte(cover) << 24;

        static uint Byte(float v) => (uint)(Math.Clamp(v, 0, 1) * 255 + 0.5f);
    }
}
