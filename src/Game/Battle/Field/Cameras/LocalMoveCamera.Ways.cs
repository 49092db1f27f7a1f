using System.Collections;

namespace Windage.Battle.Field.Cameras;

/// <summary>Other ways to show a flight than those that shots choose by themselves: routines to be started in place of theirs.</summary>
public sealed partial class LocalMoveCamera
{
    private static readonly Vector3 Abreast = new(-12, 2, 0);

    /// <summary>Goes half of the way along, then looks after the projectile.</summary>
    public IEnumerator coMoveUpdateFollowHalf() => Fly(TrackMethod.FollowHalf, FreeSide(), stopBefore: 0, share: 0.5f);

    /// <summary>Keeps at the projectile's side.</summary>
    public IEnumerator coMoveUpdateParallel() => Fly(TrackMethod.Follow, Abreast, stopBefore: 0, share: 1);

    /// <summary>Shows something that flies without being a shot: at one speed, high above its way, until it is that near to its end.</summary>
    /// <param name="windDestination">Where the wind carries it instead of its destination.</param>
    public void OnTrackEx(float velocity, float height, SceneObject arrowHeadTrans, Vector3 start, Vector3 destination, Vector3 windDestination, float limit)
    {
        if (curStatus != status.None || velocity <= 0)
            return;
        (curStatus, m_trackMethod) = (status.Track, TrackMethod.Follow);
        (m_arrowHeadTrans, m_startPos, m_targetPos) = (arrowHeadTrans, start, windDestination);
        CorTrack = StartRoutine(coMoveUpdate(velocity, height, destination, limit));
    }

    private IEnumerator coMoveUpdate(float velocity, float height, Vector3 destination, float limit)
    {
        float length = Vector3.Distance(m_startPos, m_targetPos), start = Time.Real;
        for (float way = 0; way < length - limit; way = (Time.Real - start) * velocity)
        {
            float share = way / length;
            // The wind has hardly touched it at first.
            Vector3 aim = Vector3.Lerp(destination, m_targetPos, share);
            Object.Position = CameraPlace.AboveGround(Vector3.Lerp(m_startPos, aim, share) + new Vector3(0, height, 0));
            if (m_arrowHeadTrans)
                LookAt(m_arrowHeadTrans.Position);
            yield return null;
        }
    }

    /// <summary>Goes to where a miss went and stays a moment before it ends the round.</summary>
    public IEnumerator coUpdateMiss(ShootData data, ArrowObject arrow)
    {
        attachToField(arrow);
        CloseUpShot(CloseUp, data);
        yield return Wait.RealSeconds(Hold);
        CameraTrackFinished?.Invoke();
    }

    /// <summary>It stays where it stuck when the rig moves on.</summary>
    private static void attachToField(ArrowObject arrow)
    {
        if (StaticObjectManager.goField is { } field)
            arrow.Object.SetParent(field);
    }
}
