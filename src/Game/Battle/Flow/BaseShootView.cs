namespace Windage.Battle.Flow;

/// <summary>What of a battle is seen and heard.</summary>
public abstract class BaseShootView : Component
{
    [Hidden] public ChallengeDataDefine? proChallengData { get; set; }

    /// <summary>All targets stand below it.</summary>
    [Hidden] public SceneObject? transTarget { get; set; }
    [Hidden] public Shooter.Shooter? shooter { get; set; }
}
