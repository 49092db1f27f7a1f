namespace Windage.Battle.Flow;

/// <summary>What of a battle is seen and heard.</summary>
public abstract class BaseShootView : Component
{
    [Hidden] public ChallengeDataDefine? proChallengData { get; set; }
}
