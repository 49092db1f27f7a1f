namespace Windage.Battle.Flow;

/// <summary>Runs a battle: scores its shots, moves the rounds on, and ends it.</summary>
public sealed class ShootMediator(string mediatorName, SceneObject viewComponent) : Mediator(mediatorName, viewComponent)
{
    public ChallengeDataDefine? challenge { get; set; }
    public BattlePlayerInfo CurPlayer { get; set; } = new();
    public BaseShootView? baseView { get; set; }

    /// <summary>A target went by itself.</summary>
    public void OnTargetAutoDestory() { }

    /// <summary>The test for the end after something fell or fled.</summary>
    public void MatchEndForBottle() { }

    /// <summary>The player has died.</summary>
    public void FailAction() { }
}
