namespace Windage.Battle.Creatures;

// How it comes down, sits and flies up.
public sealed partial class BirdAnimatorController
{
    /// <summary>Seconds from beating its wings until it flies as always, and at most until a frightened one begins: a flock doesn't start as one.</summary>
    private const float RiseTime = 1.1f, Hesitation = 0.45f;

    /// <summary>Units a second that it climbs at first, and how fast it still is as its feet touch.</summary>
    private const float Lift = 11, TouchSpeed = 1.5f;

    /// <summary>Degrees at most between its way and the place when it begins to brake.</summary>
    private const float Ahead = 50;

    /// <summary>Of a second that it flies: how far from the place it begins to brake.</summary>
    private const float BrakeTime = 0.8f;

    /// <summary>Seconds after which it gives up a place that it can't get to.</summary>
    private const float Patience = 20;

    /// <summary>How far from the ground a row may put a sitting bird.</summary>
    private const float NearGround = 10;

    private static readonly int Surfaces = Layers.Mask("Ground", "SelfWater");
    private static readonly int Water = Layers.Number("SelfWater");

    private LandingSpot? spot;
    private Afloat? afloat;
    private Vector3 brakesFrom, brakesAt;
    private float timer, lasts, changesPose;
    private bool swims;

    /// <summary>From a landing spot to where the bird stands there.</summary>
    public Vector3 landingPosOffset { get; set; }

    /// <summary>How deep it lies in water, in units.</summary>
    public float draught { get; set; } = 0.5f;

    /// <summary>Seconds at most that it stays where it has come down; at least half as many.</summary>
    public float maxTingLiuTime { get; set; } = 40;

    /// <summary>It heads for a place, sits there, or waits unseen for one.</summary>
    public bool landing => doing is Doing.Approaches or Doing.Brakes or Doing.Stands;

    /// <summary>It flies, and may be called down.</summary>
    public bool IsNotDivedFly => doing == Doing.Flies && !dived && !dead;
    public bool IsStanding => doing == Doing.Stands && !dead && Object.Active;
    public bool IsStandHiddenBird => doing == Doing.Stands && !dead && !Object.Active;

    // ---- before the battle

    /// <summary>Until somebody has a place for it.</summary>
    private void Hide() => (doing, Object.Active) = (Doing.Stands, false);

    /// <summary>Sits there from the beginning, most of it seen from the side.</summary>
    public void InitialStand(LandingSpot at)
    {
        spot = at;
        Object.Active = true;
        StandAtSpot(at.Object.Position + landingPosOffset, at.Heading(Sideways(at.Object.Position)));
    }

    /// <summary>Nobody has a place for it: it stands on the ground or swims where its row puts it, or flies if that is in the air.</summary>
    public void FindOwnPlace()
    {
        Object.Active = true;
        Vector3 place = Utils.ToVector3(targetObj!.m_targetData.Position);
        if (Rays.Cast(place with { Y = place.Y + NearGround }, -Vector3.UnitY, out Hit ground, 2 * NearGround, Surfaces))
        {
            swims = ground.Layer == Water;
            StandAtSpot(ground.Point, Sideways(ground.Point));
        }
        else
        {
            ReliveToFly();
        }
    }

    private static Vector3 Sideways(Vector3 place)
    {
        Vector3 eye = Engine.Rendering.Camera.Main is { } camera ? camera.Object.Position : default;
        float turn = Dice.Range(45f, 125f) * (Dice.Chance(0.5f) ? 1 : -1);
        return Vector3.Transform(Vector3.Normalize((eye - place) with { Y = 0.001f }), Angles.FromEuler(0, turn, 0));
    }

    private void StandAtSpot(Vector3 place, Vector3 forward)
    {
        Object.SetPose(place, Angles.Look(forward with { Y = 0 }));
        Stand();
        animator.Play(DrawPose(), Dice.Range(0.1f, 0.8f));
    }

    public void ReliveToFly()
    {
        Object.Active = true;
        (doing, dived) = (Doing.Flies, Dice.Chance(0.5f));
        Wander(0);
    }

    // ---- down

    /// <summary>Somewhere is a place to sit: it flies there, wherever that goes.</summary>
    public void BeginLanding(LandingSpot landingSpot)
    {
        (spot, doing, timer, glide) = (landingSpot, Doing.Approaches, 0, false);
        Show("Fly");
    }

    /// <summary>One frame of its way to that place; false when it can't get there.</summary>
    public bool ComeDown(Vector3 place)
    {
        if (pause || dead)
            return true;
        place += landingPosOffset;
        timer += Time.Delta;
        if (doing == Doing.Approaches)
            Approach(place);
        else if (doing == Doing.Brakes)
            Brake(place);
        return IsStanding || timer < Patience;
    }

    private void Approach(Vector3 place)
    {
        Vector3 way = place - Object.Position;
        float distance = way.Length(), brakes = speed * BrakeTime;
        // From a little above, so that it never comes up through what it sits on; and the longer it takes, the harder it turns.
        wayPoint = place + new Vector3(0, distance * 0.1f, 0);
        damping = Math.Min(info!.LandDamping, info.Damping[1]) + timer * 0.6f;
        targetSpeed = distance < 4 * brakes ? Math.Max(info.LandSpeedDownRate, 0.2f) * info.MoveSpeed[1] : info.MoveSpeed[1];
        if (distance > brakes || Angles.Between(Object.Forward, way) > Ahead)
            return;
        (doing, timer, lasts) = (Doing.Brakes, 0, 2 * distance / speed);
        (brakesFrom, brakesAt) = (Object.Position, Object.Forward * speed);
        Show("Landing");
        SetAnimationSpeed(1.2f);
    }

    /// <summary>Along a curve that ends at the place with hardly any speed.</summary>
    private void Brake(Vector3 place)
    {
        float s = Math.Min(timer / lasts, 1), s2 = s * s, s3 = s2 * s;
        Vector3 touch = Vector3.Normalize((place - brakesFrom) with { Y = -0.3f }) * TouchSpeed, before = Object.Position;
        Vector3 next = (2 * s3 - 3 * s2 + 1) * brakesFrom + (s3 - 2 * s2 + s) * lasts * brakesAt + (3 * s2 - 2 * s3) * place + (s3 - s2) * lasts * touch;
        Vector3 way = (next - before) with { Y = 0 };
        Object.Position = next;
        // It turns while it flies, not when it sits.
        if (way.LengthSquared() > 1e-6f)
            Object.Rotation = Quaternion.Slerp(Object.Rotation, Angles.Look(s < 0.4f ? way : spot!.Heading(Object.Forward with { Y = 0 })), Math.Min(Time.Delta * 5, 1));
        LevelModel(5);
        if (s < 1)
            return;
        Object.Rotation = Angles.Look(Object.Forward with { Y = 0 });
        Stand();
        animator.CrossFade("Idle.Idle1", 0.2f, Dice.Range(0, 0.1f));
        if (swims)
            Global.CreateEffect("Prefabs/Effect/run_water", Object.Position);
    }

    /// <summary>From now on rings run out from it, until it leaves.</summary>
    private void TouchWater(float level)
    {
        afloat ??= Resources.Load<Template>("Prefabs/Effect/afloat")?.Instantiate(Object).Get<Afloat>();
        if (afloat is null)
            return;
        (afloat.Body, afloat.Bird, afloat.Level, afloat.Object.Active) = (targetObj?.ModelCenter ?? Model, Model.GetInChildren<ModelRenderer>(), level, true);
    }

    private void LevelModel(float rate)
    {
        Vector3 turn = Model.LocalEuler;
        Model.LocalEuler = turn with { X = Angles.Signed(turn.X) * (1 - Math.Min(Time.Delta * rate, 1)) };
    }

    // ---- there

    private void Stand()
    {
        (doing, timer, step, speed) = (Doing.Stands, Dice.Range(maxTingLiuTime / 2, maxTingLiuTime), default, 0);
        Model.LocalEuler = Model.LocalEuler with { X = 0 };
        if (spot)
            swims = spot.IsOnWater;
        if (swims)
        {
            TouchWater(Object.Position.Y);
            Object.Position -= new Vector3(0, draught * Object.LossyScale.Y, 0);
        }
        animator.ResetTriggers();
        SetAnimationSpeed(1);
        changesPose = Dice.Range(2f, 6f);
    }

    /// <summary>Looks for food, or looks round.</summary>
    private string DrawPose() => (spot is null || spot.feeds) && Dice.Chance(0.5f) ? "Idle.Idle2" : "Idle.Idle1";

    private void ChangePose()
    {
        if ((changesPose -= Time.Delta) > 0)
            return;
        changesPose = Dice.Range(3f, 9f);
        string pose = DrawPose();
        if (!animator.IsIn(pose))
            animator.CrossFade(pose, 0.35f);
    }

    /// <summary>Goes along with what it sits on; false when it has sat there long enough.</summary>
    public bool Sit(Vector3 place)
    {
        Object.Position = place + landingPosOffset - new Vector3(0, swims ? draught * Object.LossyScale.Y : 0, 0);
        return pause || (timer -= Time.Delta) > 0;
    }

    // ---- and up

    /// <summary>Something frightens it.</summary>
    public void TakeAlarm()
    {
        if (spot)
            spot.ReleaseFlockChild();
        else if (IsStanding)
            ReleaseSpotBird();
    }

    /// <summary>Its place is no longer there for it.</summary>
    public void ReleaseSpotBird()
    {
        spot = null;
        if (dead || !landing)
            return;
        if (doing != Doing.Stands)
        {
            Climb(doing == Doing.Brakes ? Object.Forward * info!.MoveSpeed[0] / 2 : Object.Forward * speed);
            return;
        }
        (doing, timer) = (Doing.Rises, -Dice.Range(0, Hesitation));
        if (afloat is not null)
            afloat.Object.Active = false;
        brakesFrom = default;
    }

    /// <summary>Jumps up and ahead, beating its wings.</summary>
    private void Rise()
    {
        bool stood = timer <= 0;
        timer += Time.Delta;
        if (timer <= 0)
            return;
        if (stood)
        {
            Show("Fly");
            SetAnimationSpeed(1.5f);
        }
        float share = Math.Min(timer / RiseTime, 1);
        Vector3 pace = Object.Forward * info!.MoveSpeed[0] * 0.7f * share + new Vector3(0, Lift * Math.Min(share * 4, 1), 0);
        Object.Position += pace * Time.Delta;
        if (share >= 1)
            Climb(pace);
    }

    /// <summary>Flies on at that speed; what the object turns, its model turns back.</summary>
    private void Climb(Vector3 pace)
    {
        float pitch = Angles.Signed(Object.LocalEuler.X) + Angles.Signed(Model.LocalEuler.X);
        Object.Rotation = Angles.Look(pace);
        Model.LocalEuler = Model.LocalEuler with { X = pitch - Angles.Signed(Object.LocalEuler.X) };
        (doing, dived, speed, step) = (Doing.Flies, true, pace.Length(), pace * Time.Delta);
        Wander(0);
        damping = info!.Damping[1];
    }
}
