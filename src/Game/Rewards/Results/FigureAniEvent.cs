namespace Windage.Rewards.Results;

/// <summary>The clip with which a settlement comes tells it when to begin counting: not before its numbers can be seen.</summary>
[Requires(typeof(CountdownSettlement))]
public sealed class FigureAniEvent : Component
{
    private const float CountTime = 1.27f;

    public void PlayAniAll() => Require<CountdownSettlement>().PlayfigureAni(CountTime);
}
