namespace Windage.Battle.Shooter;

// How a machine gun climbs while it fires.
public sealed partial class AimController
{
    private Vector3 mRecoilVelocity;
    private float mRecoilOffsetDeltaTime;
    private bool mIsRecoilUpdate;

    /// <summary>Half of the time that a kick takes.</summary>
    private float mRecoilOffsetTime = 0.06f;

    /// <summary>How far it jumps to the sides, and how hard up.</summary>
    public Vector2 mRecoilOffset { get; set; } = new(0.04f, 1.5f);

    /// <summary>For weapons that kick in their own way, for so many seconds.</summary>
    public void InitOffsetData(Vector2 offset, float offsetTime) => (mRecoilOffset, mRecoilOffsetTime) = (offset, offsetTime / 2);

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
