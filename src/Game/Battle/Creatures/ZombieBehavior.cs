namespace Windage.Battle.Creatures;

/// <summary>Lets battles treat one of the walking dead as any animal that comes for the player: it takes no alarm, and never flees.</summary>
public sealed class ZombieBehavior : NormalBehavior
{
    private Zombie? zombie;
    private bool isHeld;

    /// <summary>Dry as they are.</summary>
    public override string Blood => "Prefabs/Effect/rot";
    public override string Call => "zombie_moan";
    public override bool IsAtPeace => !isHeld;
    public override bool Sinks => zombie && zombie.Sinks;
    public override Engine.Physics.BestView? BestView => zombie ? zombie.BestView : null;

    /// <summary>Units, seen from above.</summary>
    public float FromPlayer => ((Victim - Object.Position) with { Y = 0 }).Length();

    protected override void OnStart() => zombie = Get<Zombie>();

    public override void CameraAnimationEnd() { }
    public override void SetRoute(int routeID) { }
    public override void SetHitWeight(NormalAnimatorController.StateData[] behaviorArray) { }
    public override void SetReturnWeight(int returnWeight) { }
    public override void Alert() { }

    public void FacePlayer()
    {
        Vector3 way = (Victim - Object.Position) with { Y = 0 };
        if (way.LengthSquared() > 1)
            Object.Rotation = Angles.Look(way);
        // Where one blow kills he is to see whose.
        if (IsBeforePlayer && BattleMode.Current.Blow is null)
            Shooter?.FaceAttacker(this);
    }

    protected override void PauseAction()
    {
        isHeld = true;
        if (zombie)
            zombie.PauseAnimation();
    }

    protected override void PlayAction()
    {
        isHeld = false;
        if (zombie)
            zombie.idle();
    }
}
