namespace Windage.Battle.Creatures;

/// <summary>A tree that counts as a target: it has no way, but can be alarmed. Then it shakes for a while, and whoever sits on it flies up.</summary>
public sealed class TreeBehavior : NormalBehavior
{
    protected override void OnStart() { }
    public override void SetRoute(int routeID) { }
    public override void SetHitWeight(NormalAnimatorController.StateData[] behaviorArray) { }
    public override void SetReturnWeight(int returnWeight) { }
    public override void SetMoveMultiplier(float moveMultiplier) { }

    public override void Alert()
    {
        base.Alert();
        if (animatorController is { } shown)
            Tween.Delay(m_alertTime, () => shown.Idle(), Object);
    }
}
