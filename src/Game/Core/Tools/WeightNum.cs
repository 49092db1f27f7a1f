namespace Windage.Core.Tools;

/// <summary>Draws one of several values, each as often as its weight says.</summary>
public sealed class WeightNum
{
    private IReadOnlyList<float> data = [], weights = [];

    public int Lenght => weights.Count;
    public float Total { get; private set; }

    public void InitData(IReadOnlyList<float> datas, IReadOnlyList<float> weights)
    {
        (data, this.weights) = (datas, weights);
        Total = GetTotal(weights);
    }

    public float GetTotal(IReadOnlyList<float> list) => list.Sum();

    public float GetData()
    {
        float drawn = World.Current.Dice.Range(0, Total);
        // As exact as the total, so that the last sum is never below a draw.
        double sum = 0;
        for (int i = 0; i < weights.Count; i++)
        {
            sum += weights[i];
            if (drawn < sum)
                return data[i];
        }
        return data[0];
    }
}
