using System.Numerics;

namespace Windage.Engine.Scene;

/// <summary>The one source of chance of a world; the same seed gives the same game.</summary>
public sealed class Dice(int seed)
{
    private readonly Random random = new(seed);

    /// <summary>0 up to, not including, 1.</summary>
    public float Value => random.NextSingle();

    public float Range(float from, float to) => from + (to - from) * random.NextSingle();

    /// <summary>The upper bound is not drawn.</summary>
    public int Range(int from, int to) => to <= from ? from : random.Next(from, to);

    public bool Chance(float probability) => random.NextSingle() < probability;

    public T Pick<T>(IReadOnlyList<T> list) => list[Range(0, list.Count)];

    public Vector2 InCircle()
    {
        float angle = Range(0, MathF.Tau), r = MathF.Sqrt(random.NextSingle());
        return new Vector2(r * MathF.Cos(angle), r * MathF.Sin(angle));
    }
}
