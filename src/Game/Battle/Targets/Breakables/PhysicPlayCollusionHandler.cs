using Windage.Engine.Audio;

namespace Windage.Battle.Targets.Breakables;

/// <summary>Raises dust where a block lands, and lets go what rests on it as soon as it moves.</summary>
public sealed class PhysicPlayCollusionHandler : Component
{
    private const string Dust = "Prefabs/Effect/fx_DustFog", SmallDust = "Prefabs/Effect/fx_DustFog_small";
    private static readonly int Ground = Layers.Number("Ground"), Wall = Layers.Number("Wall"), Fragment = Layers.Number("Fragment");

    private PhysicPlayBreakCtrl breakCtrl = null!;
    private Body mRigi = null!;
    private bool mCollision, mSendOpenRigi;

    /// <summary>Landing faster than that raises dust.</summary>
    public float dropGroundSpeed { get; set; } = 2;

    /// <summary>How it lands, flat and on an edge.</summary>
    [Names<AudioClip>] public string landing { get; set; } = "ph_rock_fall_down";
    [Names<AudioClip>] public string landingOnEdge { get; set; } = "ph_rock_fall_down_small";

    /// <summary>Moving faster than that is no more resting.</summary>
    public float openRigiSpeed { get; set; } = 0.3f;

    protected override void OnCreated() => (breakCtrl, mRigi) = (Object.GetInParents<PhysicPlayBreakCtrl>()!, Require<Body>());

    protected override void OnContact(in Contact contact)
    {
        if (mCollision || contact.PointCount == 0)
            return;
        int layer = contact.Other.Object.Layer;
        if ((layer == Ground || layer == Wall) && contact.RelativeVelocity.Length() > dropGroundSpeed)
        {
            mCollision = true;
            bool flat = contact.PointCount > 1;
            Global.CreateEffect(flat ? Dust : SmallDust, contact.Point);
            SoundManager.Instance.Play(flat ? landing : landingOnEdge);
        }
        if (layer == Fragment || mSendOpenRigi || mRigi.Velocity.Length() <= openRigiSpeed)
            return;
        mSendOpenRigi = true;
        if (breakCtrl.targetObj?.m_shape?.openRigiBody is { Count: > 0 } resting)
            EventBus.Broadcast<List<int>?>(PhysicPlayBreakCtrl.Open, resting);
    }
}
