using System.Numerics;

namespace Windage.Engine.Rendering.Fields;

/// <summary>Seeded gradient noise: the only source of pattern in a field.</summary>
internal static class Noise
{
    private static readonly Vector2[] Ways = [.. Enumerable.Range(0, 256).Select(i => new Vector2(MathF.Cos(i * MathF.Tau / 256), MathF.Sin(i * MathF.Tau / 256)))];

    public static uint Hash(uint x)
    {
        x ^= x >> 16;
        x *= 0x7feb352d;
        x ^= x >> 15;
        x *= 0x846ca68b;
        return x ^ x >> 16;
    }

    private static uint Hash(int x, int y, int seed) => Hash((uint)(x * 374761393) ^ Hash((uint)(y * 668265263) + (uint)seed * 2246822519u));

    /// <summary>0 up to 1, its own for each place.</summary>
    public static float Random(int x, int y, int seed) => (Hash(x, y, seed) & 0xffffff) / 16777216f;

    /// <summary>−1 to 1, smooth, one bump a unit.</summary>
    public static float At(float x, float y, int seed)
    {
        int ix = (int)MathF.Floor(x), iy = (int)MathF.Floor(y);
        float fx = x - ix, fy = y - iy;
        float u = fx * fx * fx * (fx * (fx * 6 - 15) + 10), v = fy * fy * fy * (fy * (fy * 6 - 15) + 10);
        // The rows' hashes are shared by the two columns.
        uint low = Hash((uint)(iy * 668265263) + (uint)seed * 2246822519u), high = Hash((uint)((iy + 1) * 668265263) + (uint)seed * 2246822519u);
        uint left = (uint)(ix * 374761393), right = (uint)((ix + 1) * 374761393);
        float a = Slope(left ^ low, fx, fy), b = Slope(right ^ low, fx - 1, fy), c = Slope(left ^ high, fx, fy - 1), d = Slope(right ^ high, fx - 1, fy - 1);
        return 1.5f * (a + (b - a) * u + (c - a + (a - b - c + d) * u) * v);
    }

    private static float Slope(uint corner, float fx, float fy)
    {
        Vector2 way = Ways[Hash(corner) & 255];
        return way.X * fx + way.Y * fy;
    }

    /// <summary>Layers of ever finer noise.</summary>
    public static float Layers(float x, float y, int layers, int seed)
    {
        float strength = 0.5f, sum = 0;
        for (int i = 0; i < layers; i++)
        {
            sum += strength * At(x, y, seed + i);
            strength *= 0.5f;
            (x, y) = (x * 1.6f + y * 1.2f, y * 1.6f - x * 1.2f);
        }
        return sum;
    }

    /// <summary>Sharp crests and smooth valleys, as mountains have.</summary>
    public static float Ridges(float x, float y, int layers, int seed)
    {
        float strength = 0.5f, sum = 0, weight = 1;
        for (int i = 0; i < layers; i++)
        {
            float n = 1 - MathF.Abs(At(x, y, seed + i));
            n *= n * weight;
            sum += strength * n;
            weight = Math.Clamp(n * 1.6f, 0, 1);
            strength *= 0.5f;
            (x, y) = (x * 1.6f + y * 1.2f, y * 1.6f - x * 1.2f);
        }
        return sum;
    }

    /// <summary>0 below the first bound, 1 above the second, smooth between; the bounds may fall.</summary>
    public static float Step(float from, float to, float x)
    {
        x = Math.Clamp((x - from) / (to - from), 0, 1);
        return x * x * (3 - 2 * x);
    }

    public static float Mix(float a, float b, float t) => a + (b - a) * t;
}

/// <summary>A small seeded dice: each line of a field's plan has its own, so that editing one moves nothing else.</summary>
internal struct Chance(int seed)
{
    private uint state = Noise.Hash((uint)seed + 77u) | 1;

    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (state & 0xffffff) / 16777216f;
    }

    public float Range(float from, float to) => from + (to - from) * Next();

    public int Below(int count) => Math.Min((int)(Next() * count), count - 1);
}
