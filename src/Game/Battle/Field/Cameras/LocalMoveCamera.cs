using System.Collections;

namespace Windage.Battle.Field.Cameras;

/// <summary>Shows each shot's flight and its hit, then hands the round back, exactly once. Its times are real ones.</summary>
[Requires(typeof(Camera))]
public sealed partial class LocalMoveCamera : Component
{
    public enum @status { None, Track, Focus }
    public enum TrackMethod { Invalid, FollowHalf, Follow, Look }

    /// <summary>Beside and behind the projectile. A tree on the way sends the camera to the other side, or higher.</summary>
    private static readonly Vector3[] BesideProjectile = [new(-4, 4, -18), new(4, 4, -18), new(-2, 9, -18), new(0, 15, -18)];

    private Vector3 m_startPos, m_targetPos, m_direction, original_world_Pos, gaze;
    private float m_moveTime;
    private SceneObject? m_arrowHeadTrans;
    private Routine? CorTrack;
    private ShootData? s_data;
    private bool _followActive;

    [Hidden] public status curStatus { get; private set; }
    [Hidden] public TrackMethod m_trackMethod { get; private set; }
    [Hidden] public Camera curCamera { get; private set; } = null!;

    /// <summary>Shown during the flight.</summary>
    public SceneObject? trackBulletEffect { get; set; }

    /// <summary>The shot has been shown.</summary>
    [Hidden] public Action? CameraTrackFinished { get; set; }

    protected override void OnCreated()
    {
        curCamera = Require<Camera>();
        curCamera.Enabled = false;
        curCamera.Near = 1;
        original_world_Pos = Object.Position;
    }

    /// <summary>A shot leaves; the head is what the camera looks at. While one is shown, others are not.</summary>
    public void OnTrackEx(ShootData data, SceneObject arrowHeadTrans, TargetManager targetMgr, bool followActive)
    {
        (s_data, _followActive) = (data, followActive);
        if (curStatus != status.None)
            return;
        curStatus = status.Track;
        m_arrowHeadTrans = arrowHeadTrans;
        m_startPos = data.firePos;
        // What lets the shot pass is shown at its first hit, the rest at the shot's end.
        bool atFirst = data.containPenetrative && !data.containUnPenetrative && data.getHited;
        (m_targetPos, m_moveTime) = atFirst ? (data.listResults[0].hitRealPos, data.listResults[0].hitTime) : (data.fireDestPos, data.hitTime);
        Vector3 way = m_targetPos - m_startPos;
        m_direction = way.LengthSquared() > 0 ? Vector3.Normalize(way) : Object.Forward;

        if (data.weaponType == WeaponType.Machinegun)
        {
            m_trackMethod = TrackMethod.Invalid;
            return;
        }
        bool isShort = way.Length() < ShootData.ShortestFlight;
        if (!data.getHited || isShort)
            _followActive = false;
        CorTrack = StartRoutine(!data.getHited || isShort || IsShotgun(data) ? coMoveUpdateLook() : coMoveUpdateFollow());
    }

    /// <summary>Jumps close to where the shot hits, if the camera has only looked so far.</summary>
    public void CloseUpShot(Vector3 offset, ShootData sd)
    {
        if (m_trackMethod != TrackMethod.Look || sd.isFriutHitted || sd.targetMat == EnvMaterials.miss)
            return;
        StopTrack();
        m_trackMethod = TrackMethod.Invalid;
        Vector3 beside = CameraPlace.Around(m_targetPos, Vector3.Transform(offset, Angles.Look(m_direction)));
        Object.Position = CameraPlace.AboveGround(m_targetPos + beside);
        LookAt(m_targetPos);
    }

    public void PlayEffect() => ShowTrackEffect(true);

    /// <summary>Back to rest, for the next shot.</summary>
    public void OnReset()
    {
        curStatus = status.None;
        (struck, comer, pieces) = (null, null, null);
        sight.End();
        Object.Position = original_world_Pos;
        (curCamera.Enabled, curCamera.ClearTo) = (false, Camera.LeastClear);
        ShowTrackEffect(false);
    }

    /// <summary>It rests where it is now.</summary>
    public void SetOriginalPos() => original_world_Pos = Object.Position;

    /// <summary>Stays at the muzzle and looks at where the shot goes.</summary>
    private IEnumerator coMoveUpdateLook()
    {
        m_trackMethod = TrackMethod.Look;
        Object.Position = m_startPos;
        LookAt(m_targetPos);
        float start = Time.Real;
        do
            yield return null;
        while (Time.Real - start <= m_moveTime);
    }

    /// <summary>Flies behind the projectile, as fast as it does, and keeps away from an animal that jumps at the shooter.</summary>
    private IEnumerator coMoveUpdateFollow()
    {
        float stopBefore = s_data?.getFinalHitTarget()?.targetObject?.normalBehavior is { } animal ? animal.GetOffset() : 0;
        return Fly(TrackMethod.Follow, FreeSide(), stopBefore, share: 1);
    }

    /// <param name="offset">From the projectile, as seen along its way.</param>
    /// <param name="share">How much of the way it goes along.</param>
    private IEnumerator Fly(TrackMethod method, Vector3 offset, float stopBefore, float share)
    {
        m_trackMethod = method;
        Vector3 beside = Vector3.Transform(offset, Angles.Look(m_direction)), from = m_startPos + beside, to = m_targetPos + beside;
        float length = Vector3.Distance(from, to), start = Time.Real, end = Math.Max(Math.Min(length - stopBefore, length * share), 0);
        MotionModel motion = new(length, m_moveTime);
        motion.CreatModel(GlobalConstans.BulletUniformSpeedRatio * length / Math.Max(m_moveTime, 1e-3f), GlobalConstans.BulletaccelerateTimeRatio * m_moveTime);
        while (true)
        {
            float elapsed = Time.Real - start, way = Math.Min(motion.GetMoveDistance(elapsed), end);
            Object.Position = CameraPlace.AboveGround(length > 0 ? Vector3.Lerp(from, to, way / length) : to);
            if (m_arrowHeadTrans)
                LookAt(m_arrowHeadTrans.Position);
            if (elapsed > m_moveTime)
                yield break;
            yield return null;
        }
    }

    /// <summary>If something is in the way everywhere, then at least not at its end.</summary>
    private Vector3 FreeSide()
    {
        Quaternion ahead = Angles.Look(m_direction);
        if (First(IsFreeToItsEnd) is { } free)
        {
            // What passes right below the camera is seen cut open.
            Vector3 opposite = free with { X = -free.X }, here = Vector3.Transform(free, ahead), there = Vector3.Transform(opposite, ahead);
            return CountBelow(there) < CountBelow(here) && IsFreeToItsEnd(there) ? opposite : free;
        }
        return First(IsFree) ?? First(o => CameraPlace.Sees(m_targetPos + o, m_targetPos)) ?? BesideProjectile[0];

        bool IsFree(Vector3 beside) => CameraPlace.IsFreeWay(m_startPos + beside, m_targetPos + beside);

        bool IsFreeToItsEnd(Vector3 beside) => IsFree(beside) && CameraPlace.Crowding(m_targetPos, m_targetPos + beside) == 0;

        int CountBelow(Vector3 beside) => CameraPlace.CountBelow(m_startPos + beside, m_targetPos + beside);

        Vector3? First(Func<Vector3, bool> suits)
        {
            foreach (Vector3 offset in BesideProjectile)
                if (suits(Vector3.Transform(offset, ahead)))
                    return offset;
            return null;
        }
    }

    private void LookAt(Vector3 place)
    {
        gaze = place;
        Object.LookAt(place);
    }

    private void StopTrack()
    {
        CorTrack?.Stop();
        CorTrack = null;
    }

    private void ShowTrackEffect(bool shown)
    {
        if (trackBulletEffect)
            trackBulletEffect.Active = shown;
    }

    private static bool IsShotgun(ShootData data) => data.weaponType is WeaponType.Shotgun or WeaponType.Shotgun_Range;
}
