/*
 * Lets a body drift without gravity until a sudden loss of speed shows that it struck something.
 * Tick compares the speed with that of the tick before, Force pushes the body, and Reset brings
 * back the pose stored by OnStart.
 */
namespace Windage.DevTools.Scenes;

/// <summary>A body that floats until it strikes something.</summary>
[Requires(typeof(Body))]
public sealed class ForceTest : Component
{
    private Body mRigid = null!;
    private Vector3 ori_pos;
    private Quaternion ori_rotate;
    private float speed;

    public float force { get; set; } = 900;

    protected override void OnStart()
    {
        mRigid = Require<Body>();
        (ori_pos, ori_rotate) = (Object.Position, Object.Rotation);
        mRigid.UseGravity = false;
    }

    /// <summary>Whatever it meets takes speed from it.</summary>
    protected override void Tick()
    {
        float now = mRigid.Velocity.Length();
        // A drop of more than 3 within one tick counts as a strike: from 20 to 16 turns gravity
        // on, from 20 to 18 does not. The |= keeps it on until Reset.
        mRigid.UseGravity |= now < speed - 3;
        speed = now;
    }

    public void Force() => mRigid.AddForce(new Vector3(0, 0, force));

    /// <summary>
    /// The stored speed is cleared along with the velocity; otherwise the next Tick would take the
    /// sudden stop for a strike and turn gravity on again.
    /// </summary>
    public void Reset()
    {
        (mRigid.UseGravity, mRigid.Velocity, mRigid.AngularVelocity, speed) = (false, default, default, 0);
        Object.SetPose(ori_pos, ori_rotate);
    }
}
