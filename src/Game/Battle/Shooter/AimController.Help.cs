namespace Windage.Battle.Shooter;

// Help with the aim, for controls and modes that want it: no touch of the player leads here.
public sealed partial class AimController
{
    /// <summary>The target nearest to the line of sight, and how far from its middle that passes.</summary>
    public readonly record struct TargetPlan_Projection(TargetObject? nearTarObj, float min_distance);

    private const float ReturnTime = 0.2f;

    /// <summary>For how long the view goes with an attacker's face, and how much of the way in a second.</summary>
    private const float FaceTime = 2, FaceSpeed = 10;

    /// <summary>Half of what a fallen animal takes up, in units, and half of a tall picture's width, in degrees.</summary>
    private const float HalfBody = 5, HalfPicture = 13;

    /// <summary>For how long the view turns after one that falls, and how much of the way in a second.</summary>
    private const float WatchTime = 1.5f, WatchSpeed = 7;

    private TargetObject? falling;
    private SceneObject? face;
    private float watchedSince, facedSince;

    private static readonly int CoverMask = Layers.Mask("Ground", "Wall");

    private TargetPlan_Projection projection = new(null, float.MaxValue);

    /// <summary>The view swings back to where the battle began.</summary>
    public void OnLerpReset()
    {
        velocity = Vector2.Zero;
        m_aimTrans.LocalRotation = Quaternion.Identity;
        Quaternion from = m_parentTrans.LocalRotation, to = Angles.FromEuler(MagicNum.ShooterInitAngle);
        Tween.Value(0, 1, ReturnTime, share => m_parentTrans.LocalRotation = Quaternion.Slerp(from, to, share), Object);
    }

    /// <summary>The view goes with that face, however high it rears up: whoever doesn't aim sees what is at his throat.</summary>
    public void Face(SceneObject face) => (this.face, facedSince) = (face, Time.Now);

    private void TurnToFace()
    {
        if (!face || !eye || m_state == State.BEGIN_TOUCH || Time.Now - facedSince > FaceTime)
        {
            face = null;
            return;
        }
        // It still shows where the last shot went.
        if (eye.Get<ScopeView>() is { IsOpen: true })
            return;
        Vector3 way = Between(eye.Forward, face.Position - eye.Position);
        m_parentTrans.LocalRotation = Angles.FromEuler(m_parentTrans.LocalEuler + way * Math.Min(1, Time.Delta * FaceSpeed));
    }

    /// <summary>The finger hides what is aimed at: the aim makes way.</summary>
    public void OnFingerCover(Vector2 angle, float seconds)
    {
        Vector3 before = m_aimTrans.LocalEuler;
        lastRotation = new Vector3(angle, before.Z);
        Tween.Value(Angles.Signed(before.X), angle.X, seconds, x => m_aimTrans.LocalRotation = Angles.FromEuler(before with { X = x }), Object);
    }

    /// <summary>Looked for anew when asked to; otherwise the one found last.</summary>
    public TargetPlan_Projection findMiniProjection(bool cal)
    {
        if (!cal || !eye || curPlayer is null || targetMgr is null)
            return projection;
        Vector3 place = eye.Position, way = LineOfSight;
        TargetPlan_Projection nearest = new(null, float.MaxValue);
        foreach (TargetObject target in targetMgr.foundRealTarget(curPlayer.curRound))
        {
            Vector3 middle = target.Middle, toEye = place - middle;
            // Measured on an upright plane through its middle.
            float ahead = way.Z == 0 ? -1 : (middle.Z - place.Z) / way.Z;
            if (ahead <= 0 || Rays.Cast(middle, toEye, out Hit hit, toEye.Length(), CoverMask) && targetMgr.foundTarget(curPlayer.curRound, hit.Collider) is null)
                continue;
            float distance = Vector3.Distance(place + way * ahead, middle);
            if (distance < nearest.min_distance)
                nearest = new(target, distance);
        }
        return nearest.nearTarObj is null ? projection : projection = nearest;
    }

    /// <summary>Degrees from the line of sight to the middle of that target.</summary>
    public Vector3 autoAiming(in TargetPlan_Projection goal)
    {
        if (!eye || goal.nearTarObj is not { } target)
            return Vector3.Zero;
        return Between(LineOfSight, target.Middle - eye.Position);
    }

    private static Vector3 Between(Vector3 way, Vector3 other)
    {
        Vector3 now = Angles.ToEuler(Angles.Look(way)), wanted = Angles.ToEuler(Angles.Look(other));
        return new Vector3(Angles.Between(now.X, wanted.X), Angles.Between(now.Y, wanted.Y), 0);
    }

    /// <summary>One that falls near the picture's edge is seen whole: the view turns after it as far as that needs, until a finger takes it.</summary>
    public void WatchFall(TargetObject target) => (falling, watchedSince) = (target, Time.Real);

    private void TurnAfterFall()
    {
        if (falling is null || Time.Real - watchedSince > WatchTime || m_state == State.BEGIN_TOUCH)
        {
            falling = null;
            return;
        }
        Vector3 way = falling.Middle - (eye ? eye.Position : m_aimTrans.Position), ahead = LineOfSight;
        float aside = Angles.Between(Angles.Heading(ahead), Angles.Heading(way));
        float beyond = MathF.Abs(aside) + MathF.Atan2(HalfBody, way.Length()) * Angles.ToDegrees - HalfPicture;
        if (beyond <= 0)
            return;
        lastRotation = m_aimTrans.LocalEuler;
        Turn(new Vector2(MathF.CopySign(MathF.Min(beyond, MathF.Abs(aside)), aside) * Math.Min(1, Time.Delta * WatchSpeed), 0));
    }

    private Vector3 LineOfSight => Vector3.Normalize(scope && eye ? scope.Position - eye.Position : m_aimTrans.Forward);
}
