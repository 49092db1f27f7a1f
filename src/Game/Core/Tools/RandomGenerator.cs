namespace Windage.Core.Tools;

/// <summary>Random numbers drawn in advance, then read in turn, over and over, or by index.</summary>
public sealed class RandomGenerator
{
    private readonly List<float> values = [];
    private int index, count;

    /// <summary>Draws afresh; reading goes on where it was.</summary>
    public void Init(int count)
    {
        this.count = count;
        values.Clear();
        for (int i = 0; i < count; i++)
            values.Add(World.Current.Dice.Value);
        if (index >= count)
            index = 0;
    }

    public void Clear()
    {
        values.Clear();
        index = 0;
    }

    public float GetValue()
    {
        float value = values[index];
        index = (index + 1) % count;
        return value;
    }

    /// <summary>The upper bound is not drawn.</summary>
    public int GetRange(int min, int max) => Whole(GetValue(), min, max);

    public float GetRange(float min, float max) => min + (max - min) * GetValue();

    /// <summary>From the value at that place, without moving on.</summary>
    public int GetRange(int index, int min, int max) => Whole(values[index % count], min, max);

    private static int Whole(float value, int min, int max) =>
        max <= min ? min : Math.Min((int)MathF.Floor(min + value * (max - min)), max - 1);
}
