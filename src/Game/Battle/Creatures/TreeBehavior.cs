namespace Windage.Battle.Creatures;

/// <summary>A tree that counts as a target: it has no way, but can be alarmed.</summary>
public sealed class TreeBehavior : NormalBehavior
{
    protected override void OnStart() { }
    public override void SetRoute(int routeID) { }
    public override void SetHitWeight(NormalAnimatorController.StateData[] behaviorArray) { }
    public override void SetReturnWeight(int returnWeight) { }
    public override void SetMoveMultiplier(float moveMultiplier) { }
}
