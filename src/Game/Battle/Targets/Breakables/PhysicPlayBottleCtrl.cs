namespace Windage.Battle.Targets.Breakables;

/// <summary>A bottle or a can: it breaks when it is shot, when a blast reaches it, and when it falls to the ground, which pays at once.</summary>
public sealed class PhysicPlayBottleCtrl : BurstingTarget
{
    private const float BlastThrow = 50, BlastLift = 10, Spin = 100;

    /// <summary>Its pieces fly away from where it was hit.</summary>
    public bool isCanned { get; set; }
    public float cannedRealExploreRate { get; set; } = 0.5f;
    public float cannedMinUp { get; set; } = 0.3f;
    public float cannedMaxUp { get; set; } = 0.5f;

    /// <summary>What throws each piece when it is shot, and when it breaks on the ground.</summary>
    public float ExplosionForce { get; set; } = 200;
    public float dropForce { get; set; } = 500;
    public float dropMass { get; set; } = 1;

    /// <summary>Seconds that its pieces are to be seen.</summary>
    public float displayTime { get; set; } = 8;

    [Names<Engine.Audio.AudioClip>] public string shootSound { get; set; } = "";
    [Names<Engine.Audio.AudioClip>] public string dropDownSound { get; set; } = "";

    /// <summary>Seen where it breaks.</summary>
    [Names<Template>] public string hitEffect { get; set; } = "";

    [Hidden] public bool mIsOnGround { get; private set; }

    private (Vector3 Centre, float Radius)? blast;

    /// <summary>Glass falls for a while.</summary>
    public override (float Seconds, float Distance) Spectacle => (1.1f, 15);

    public override float hit(ShootResult sr, ShootData data, int life, Vector2 direction) => displayTime;

    public override float death(ShootResult sr, ShootData data)
    {
        if (!Break())
            return displayTime;
        string sound = mIsOnGround ? dropDownSound : shootSound;
        if (sound.Length > 0)
            SoundManager.Instance.Play(sound);
        if (hitEffect.Length > 0)
            Global.CreateEffect(hitEffect, (targetObj?.ModelCenter ?? Object).Position);
        if (partsInnerRoot)
            foreach (Body piece in partsInnerRoot.Release())
                Throw(piece, sr);
        return displayTime;
    }

    /// <summary>It has reached the ground: that breaks it, however much life it has.</summary>
    public void KilledByDropDown()
    {
        if (mIsOnGround)
            return;
        mIsOnGround = true;
        Perish();
    }

    /// <summary>Nothing holds it any more but what it stands on; what rides on a cart stands firm there.</summary>
    public override void FallDown()
    {
        if (Get<Body>() is not { IsKinematic: true } || Object.GetInParents<PhysicPlayMoveCtrl>())
            return;
        targetObj?.StandAlone();
        base.FallDown();
        if (Get<PhysicPlayParabolaCtrl>() is { } flight)
            flight.OnOpenBezier();
    }

    protected override void PerishIn(Vector3 centre, float radius)
    {
        blast = (centre, radius);
        Perish();
    }

    // It feels the ground by a handler of its own, and bears every other knock.
    protected override void OnContact(in Contact contact) { }

    private void Throw(Body piece, ShootResult sr)
    {
        if (blast is var (centre, radius))
        {
            piece.AddExplosion(BlastThrow, centre, radius, BlastLift, ForceMode.VelocityChange);
            return;
        }
        Dice dice = World.Current.Dice;
        Vector3 way;
        if (mIsOnGround)
        {
            way = Vector3.UnitY * dice.Range(0.1f, 0.3f) - Vector3.UnitX * dice.Range(-0.8f, 0.8f);
            piece.Mass = dropMass;
        }
        else if (isCanned)
        {
            Vector3 away = (targetObj?.ModelCenter ?? Object).Position - sr.hitRealPos;
            way = Axes.Forward + Vector3.UnitY * dice.Range(cannedMinUp, cannedMaxUp);
            if (away.LengthSquared() > 0)
                way += Vector3.Normalize(away) * cannedRealExploreRate;
        }
        else
        {
            way = Axes.Forward + Vector3.UnitY * dice.Range(0.2f, 0.5f) - Vector3.UnitX * dice.Range(-0.5f, 0.5f);
        }
        piece.AddForce(way * (mIsOnGround ? dropForce : ExplosionForce));
        piece.AddTorque(Axes.Forward * dice.Range(-Spin, Spin));
        piece.AddTorque(Axes.Right * dice.Range(-Spin, Spin));
    }
}
