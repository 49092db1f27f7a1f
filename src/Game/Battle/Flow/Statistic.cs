namespace Windage.Battle.Flow;

/// <summary>The shots of a battle, in the order in which they were fired.</summary>
public sealed class Statistic
{
    public List<ShootData> roundShootResult { get; } = [];

    public void addRound(ShootData shot) => roundShootResult.Add(shot);

    /// <summary>The last one; none before the first.</summary>
    public ShootData? getCurRound() => roundShootResult.Count > 0 ? roundShootResult[^1] : null;

    public List<ShootData> GetShootDataList(int round) => roundShootResult.FindAll(shot => shot.round == round);
}
