namespace Windage.Battle.Flow;

/// <summary>A result that opens over the battle's own screen, while the battle still shows behind it.</summary>
public interface IBattleSettlement : IHudPart
{
    /// <summary>Where the battle's reward box flies before the result enters; none leaves it where it is.</summary>
    SceneObject? BoxPlace => null;

    void Settle(ShootView view, PlayerShootParam result, ChallengeDataDefine? challenge, Action? done);

    /// <summary>The box has arrived.</summary>
    void PalyEnterAni() { }
}
