using System.Numerics;

namespace Windage.Battle.Shooter;

// How a machine gun climbs while it fires.
public sealed partial class AimController
{
    /// <summary>Half of the time that a kick takes.</summary>
    private const float mRecoilOffsetTime = 0.06f;

    private Vector3 mRecoilVelocity;
    private float mRecoilOffsetDeltaTime;
    private bool mIsRecoilUpdate;

    /// <summary>How far it jumps to the sides, and how hard up.</summary>
    public Vector2 mRecoilOffset { get; set; } = new(0.04f, 1.5f);

    /// <summary>One kick: up in its first half, back down in its second.</summary>
    public void ShootWithRecoil() => (mRecoilVelocity, mRecoilOffsetDeltaTime, mIsRecoilUpdate) = (Vector3.Zero, mRecoilOffsetTime, true);

    public void ResetRecoilVelocity() => (mRecoilVelocity, mIsRecoilUpdate) = (Vector3.Zero, false);

    private void UpdateRecoil()
    {
        if (!mIsRecoilUpdate)
            return;
        mRecoilOffsetDeltaTime -= Time.Delta;
        float climb = mRecoilOffset.Y * Time.Delta;
        mRecoilVelocity.X += mRecoilOffsetDeltaTime >= 0 ? -climb : climb;
        mRecoilVelocity.Y = World.Current.Dice.Range(-mRecoilOffset.X, mRecoilOffset.X);
        if (mRecoilOffsetDeltaTime < -mRecoilOffsetTime)
            ResetRecoilVelocity();
    }
}
