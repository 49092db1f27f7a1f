namespace Windage.Battle.Creatures;

/// <summary>Lets battles treat a bird as any animal: it has no way of its own, flies up when it sits and takes alarm, and pauses with the others.</summary>
public sealed class BirdNormalBehavior : NormalBehavior
{
    private BirdAnimatorController? birdController;

    protected override void OnStart() => birdController = Get<BirdAnimatorController>();

    public override void CameraAnimationEnd() { }
    public override void SetRoute(int routeID) { }
    public override void SetHitWeight(NormalAnimatorController.StateData[] behaviorArray) { }
    public override void SetReturnWeight(int returnWeight) { }

    public override void Alert()
    {
        if (birdController)
            birdController.TakeAlarm();
    }

    protected override void PauseAction()
    {
        if (birdController)
            birdController.PauseBirdAnimation();
    }

    protected override void PlayAction()
    {
        if (birdController)
            birdController.RecoverBirdAnimation();
    }
}
