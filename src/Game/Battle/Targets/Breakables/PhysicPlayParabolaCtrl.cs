using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Physics;

namespace Windage.Battle.Targets.Breakables;

/// <summary>A prop that, once it has been knocked off its place, flies in a high curve to where it slams down.</summary>
[Requires(typeof(Body))]
public sealed class PhysicPlayParabolaCtrl : Component
{
    private const float Near = 0.5f, Turning = 5;

    /// <summary>Units a second along the ground, and the height at which the curve is drawn over its middle.</summary>
    public float mFlySpeed { get; set; } = 10;
    public float flyHeight { get; set; } = 80;

    /// <summary>Where it comes down, in the world.</summary>
    public Vector3 endPos { get; set; }
    public float explosionForce { get; set; } = 9000;

    [Hidden] public bool IsUpdate { get; private set; }
    [Hidden] public bool IsRiseUp { get; private set; }

    private Body mRigi = null!;
    private Bezier mBezier;
    private Vector3 mOriginPos, randomRot;
    private float mStartTime, mSetpTime;

    /// <summary>It may take off.</summary>
    public void OnOpenBezier() => IsRiseUp = true;

    protected override void OnStart() => (mRigi, mOriginPos) = (Require<Body>(), Object.Position);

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
        mBezier = new Bezier(start, ((start + endPos) / 2) with { Y = flyHeight }, endPos);
        Dice dice = World.Current.Dice;
        randomRot = new Vector3(dice.Range(0f, 10f), dice.Range(0f, 10f), dice.Range(0f, 10f));
    }

    private void EndFly()
    {
        IsUpdate = false;
        (mRigi.UseGravity, mRigi.IsKinematic) = (true, false);
        mRigi.AddForce(-Vector3.UnitY * explosionForce, ForceMode.Impulse);
    }
}
