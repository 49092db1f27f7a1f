namespace Windage.Battle.Creatures;

/// <summary>A place for one bird: on a branch, a fence, an antler, the ground or water. It belongs to the controller above it.</summary>
public sealed class LandingSpot : Component
{
    private LandingSpotController? spotCtrl;
    private Routine? cor;

    /// <summary>Birds sit along its forward axis, or the other way round, as on a fence; otherwise as they come.</summary>
    public bool across { get; set; }

    /// <summary>They swim there.</summary>
    public bool IsOnWater { get; set; }

    /// <summary>They look for food there; elsewhere they only look round.</summary>
    public bool feeds { get; set; }

    /// <summary>The one that sits here, or is on its way.</summary>
    [Hidden] public BirdAnimatorController? bird { get; private set; }

    public bool IsLandBird => bird is not null;

    protected override void OnCreated() => spotCtrl = Object.GetInParents<LandingSpotController>();
    protected override void OnDestroyed() => Game.CancelCall(cor);

    /// <summary>How a bird sits here that looks that way.</summary>
    public Vector3 Heading(Vector3 forward)
    {
        if (!across)
            return forward;
        Vector3 own = Object.Forward with { Y = 0 };
        return Vector3.Dot(own, forward) < 0 ? -own : own;
    }

    /// <summary>One that waits unseen sits here from the beginning.</summary>
    public void InstantLand()
    {
        if (IsLandBird || !spotCtrl || spotCtrl.IsLandMax || spotCtrl.GetBirdByID() is not { } waiting)
            return;
        bird = waiting;
        bird.InitialStand(this);
    }

    /// <summary>Calls one down, some time between these.</summary>
    public void GetFlockChild(float minDelay, float maxDelay)
    {
        Game.CancelCall(cor);
        cor = Game.DelayedCall(GetFlockChild, World.Current.Dice.Range(minDelay, maxDelay));
    }

    private void GetFlockChild()
    {
        if (!this || IsLandBird || !spotCtrl || spotCtrl.IsDead || spotCtrl.IsMove || spotCtrl.IsLandMax || spotCtrl.GetNearestBird(Object.Position) is not { } called)
            return;
        bird = called;
        bird.BeginLanding(this);
    }

    /// <summary>Lets its bird go.</summary>
    public void ReleaseFlockChild()
    {
        Game.CancelCall(cor);
        if (bird is not { } gone)
            return;
        bird = null;
        if (gone)
            gone.ReleaseSpotBird();
    }

    // After the animal has moved on which it is.
    protected override void LateTick()
    {
        if (bird is null)
            return;
        if (!bird || bird.dead)
            bird = null;
        else if (bird.IsStanding)
        {
            if (!bird.Sit(Object.Position))
                Free();
        }
        else if (spotCtrl is { IsMove: true } or { IsDead: true } || !bird.ComeDown(Object.Position))
            Free();
    }

    private void Free()
    {
        ReleaseFlockChild();
        spotCtrl!.CallAgain(this);
    }
}
