/*
 * Works out the sky's colour for any direction from the plan's gradient, a glow around the sun and
 * noise for veils. Paint fills a whole picture with it, row by row in parallel, while the panorama
 * asks ColorAt for single directions to mirror in far water. ColorAt leaves toning to its callers.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Windage.Engine.Rendering.Fields.Baking;

/// <summary>The sky without sun and clouds: soft colours and thin high veils, in finished colours, all around and up to the zenith.</summary>
internal static class SkyDome
{
    public const int Width = 1440, Height = 320;
    public const float Bottom = -8, Top = 90;

    public static Vector3 ColorAt(FieldPlan plan, Lighting lighting, float azimuth, float elevation)
    {
        SkyPlan sky = plan.Sky;
        Vector3 way = Terrain.Direction(azimuth, elevation);
        float up = MathF.Max(0, elevation) / 60;
        // An up of 1 means 60 degrees, so Middle takes over from Horizon by 12 degrees, and Zenith
        // from Middle between 6 and 42.
        Vector3 c = Vector3.Lerp(Vector3.Lerp(sky.Horizon, sky.Middle, Noise.Step(0, 0.2f, up)), sky.Zenith, Noise.Step(0.1f, 0.7f, up));
        // Rounding can push the product just past 1, where Acos would give NaN.
        float fromSun = MathF.Acos(Math.Clamp(Vector3.Dot(way, lighting.Sun), -1, 1)) * 180 / MathF.PI;
        c += sky.Glow * (0.55f * MathF.Exp(-fromSun / 16) + 0.5f * MathF.Exp(-fromSun / 4.5f)) + plan.Light.Sun * 0.35f * MathF.Exp(-fromSun / 1.8f);
        if (sky.Clouds > 0)
        {
            // Drawn on a plane high above, so that the veils run together towards the horizon.
            float far = 1 / (MathF.Max(way.Y, 0) + 0.16f), x = way.X * far, z = way.Z * far;
            float veil = Noise.Step(0, 0.6f, Noise.Layers(x * 0.9f + 9, z * 2.2f + Noise.At(x, z, plan.Seed), 5, plan.Seed + 55));
            c = Vector3.Lerp(c, sky.CloudLit, veil * MathF.Min(sky.Clouds, 1) * 0.55f * Noise.Step(3, 18, elevation));
        }
        return c;
    }

    public static byte[] Paint(FieldPlan plan, Lighting lighting)
    {
        byte[] pixels = new byte[Width * Height * 4];
        Parallel.For(0, Height, y =>
        {
            Span<uint> row = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan(y * Width * 4, Width * 4));
            for (int x = 0; x < Width; x++)
            {
                // Row 0 is the zenith. The half added rounds to the nearest step; with no clamp
                // here, Tone has to stay within 0 to 1.
                Vector3 c = lighting.Tone(ColorAt(plan, lighting, (x + 0.5f) / Width * 360 - 180, Top - (y + 0.5f) / Height * (Top - Bottom))) * 255 + new Vector3(0.5f);
                row[x] = (uint)c.X | (uint)c.Y << 8 | (uint)c.Z << 16 | 0xff000000;
            }
        });
        return pixels;
    }
}
