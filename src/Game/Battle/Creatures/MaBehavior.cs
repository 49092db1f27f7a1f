/*
 * Overrides the inherited reactions with empty bodies, so a battle can start, route, weigh, alert,
 * pause and resume this behaviour like any other animal's while none of those calls changes
 * anything.
 */
namespace Windage.Battle.Creatures;

/// <summary>Lets battles treat as an animal what never moves: it hears nothing.</summary>
public class MaBehavior : NormalBehavior
{
    protected override void OnStart() { }
    public override void CameraAnimationEnd() { }
    public override void SetRoute(int routeID) { }
    public override void SetHitWeight(NormalAnimatorController.StateData[] behaviorArray) { }
    public override void SetReturnWeight(int returnWeight) { }
    public override void SetMoveMultiplier(float moveMultiplier) { }
    public override void Alert() { }
    protected override void PauseAction() { }
    protected override void PlayAction() { }
}
