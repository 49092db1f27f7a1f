using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;

namespace Windage.Battle.Field.Cameras;

/// <summary>Shows each shot's flight and its hit, then hands the round back, exactly once.</summary>
[Requires(typeof(Camera))]
public sealed class LocalMoveCamera : Component
{
    public enum @status { None, Track, Focus }
    public enum TrackMethod { Invalid, FollowHalf, Follow, Look }

    [Hidden] public status curStatus { get; private set; }
    [Hidden] public Camera m_camera { get; private set; } = null!;

    /// <summary>The shot has been shown.</summary>
    [Hidden] public Action? CameraTrackFinished { get; set; }

    /// <summary>A shot leaves; the head is what the camera looks at.</summary>
    public void OnTrackEx(ShootData data, SceneObject arrowHeadTrans, TargetManager targetMgr, bool followActive) { }

    /// <summary>Jumps close to where the shot hits, if the camera has only looked so far.</summary>
    public void CloseUpShot(Vector3 offset, ShootData sd) { }

    /// <summary>The projectile has arrived; without a target it missed.</summary>
    public void OnCollision(TargetObject? target, ArrowObject arrow, ShootData data, TargetManager targetMgr) { }

    public void PlayEffect() { }
    public void OnReset() { }

    /// <summary>It rests where it is now.</summary>
    public void SetOriginalPos() { }

    protected override void OnCreated() => m_camera = Require<Camera>();
}
