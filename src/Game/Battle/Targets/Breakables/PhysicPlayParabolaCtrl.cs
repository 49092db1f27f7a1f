namespace Windage.Battle.Targets.Breakables;

/// <summary>A rocket of a prop: once it has been knocked off its place it flies in a high curve to where its target has the node "end", and slams down.</summary>
public sealed class PhysicPlayParabolaCtrl : Component
{
    private const float Near = 0.5f, Turning = 5;

    /// <summary>Units a second along the ground, and how high above its start the curve is drawn over the middle.</summary>
    public float mFlySpeed { get; set; } = 16;
    public float flyHeight { get; set; } = 34;
    public float explosionForce { get; set; } = 300;

    [Names<Template>] public string trail { get; set; } = "Prefabs/Effect/rocket";

    [Hidden] public Vector3 endPos { get; set; }
    [Hidden] public bool IsUpdate { get; private set; }
    [Hidden] public bool IsRiseUp { get; private set; }

    private Body mRigi = null!;
    private Bezier mBezier;
    private Vector3 mOriginPos, randomRot;
    private float mStartTime, mSetpTime;

    /// <summary>It may take off.</summary>
    public void OnOpenBezier() => IsRiseUp = true;

    protected override void OnStart()
    {
        (mRigi, mOriginPos) = (Require<Body>(), Object.Position);
        if (Object.GetInParents<PhysicPlayBreakCtrl>()?.Object.Find("end") is { } end)
            endPos = end.Position;
    }

    protected override void Tick()
    {
        if (IsUpdate)
        {
            Object.Position = mBezier.GetPointAtTime((Time.Now - mStartTime) / mSetpTime);
            Object.Rotation = Angles.FromEuler(randomRot * Time.Delta * -Turning) * Object.Rotation;
            if (Vector3.Distance(Object.Position, endPos) < Near)
                EndFly();
        }
        if (IsRiseUp && Vector3.Distance(Object.Position, mOriginPos) > Near)
            BeginFly();
    }

    private void BeginFly()
    {
        (IsRiseUp, IsUpdate) = (false, true);
        (mRigi.UseGravity, mRigi.IsKinematic) = (false, true);
        Vector3 start = Object.Position;
        (mStartTime, mSetpTime) = (Time.Now, MathF.Max(Vector3.Distance(endPos, start) / mFlySpeed, Time.FixedDelta));
        mBezier = new Bezier(start, ((start + endPos) / 2) with { Y = start.Y + flyHeight }, endPos);
        Dice dice = World.Current.Dice;
        randomRot = new Vector3(dice.Range(0f, 10f), dice.Range(0f, 10f), dice.Range(0f, 10f));
        Utils.PlayEffectWithName(trail, Object, mSetpTime);
    }

    private void EndFly()
    {
        IsUpdate = false;
        (mRigi.UseGravity, mRigi.IsKinematic) = (true, false);
        mRigi.AddForce(-Vector3.UnitY * explosionForce, ForceMode.Impulse);
    }
}
