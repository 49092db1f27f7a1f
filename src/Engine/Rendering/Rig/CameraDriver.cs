/*
 * Each late tick asks the strongest shot in the world's shared list which virtual camera it wants
 * at the shot's running time. That camera is placed, then its pose and field of view are copied
 * here. After a change, the one before is placed too and mixed in until the blend ends.
 */
using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Rig;

/// <summary>Brings the camera on its object to the point of view that has the say, by a cut or over a moment.</summary>
[Requires(typeof(Camera))]
public sealed class CameraDriver : Component
{
    private CameraShot? shot;
    private VirtualCamera? current, previous;
    private float shotTime, blend, blendTime;

    /// <summary>Another point of view took over: the new one, and the one before.</summary>
    public event Action<VirtualCamera, VirtualCamera?>? Activated;

    protected internal override void LateTick()
    {
        CameraShot? strongest = Object.World.Shared<ShotList>().Strongest;
        if (strongest != shot)
            (shot, shotTime) = (strongest, 0);
        else
            shotTime += Time.Delta;
        // Without a shot or a wanted view the camera stays put; current is kept, so the same view
        // coming back starts no blend.
        if (!shot || !(shot.At(shotTime, out float change) is { } wanted && wanted))
            return;
        if (wanted != current)
        {
            (previous, current) = (current ? current : null, wanted);
            (blend, blendTime) = (change, 0);
            Activated?.Invoke(wanted, previous);
        }
        current.Place();
        Camera camera = Object.Require<Camera>();
        Vector3 position = current.Object.Position;
        Quaternion rotation = current.Object.Rotation;
        float fieldOfView = current.FieldOfView;
        // A blend of 0 fails this test at once: a cut, and no division by zero below.
        if (blendTime < blend && previous)
        {
            blendTime += Time.Delta;
            previous.Place();
            float t = Math.Clamp(blendTime / blend, 0, 1);
            // Eases both ends: 0.5 s into a 2 s blend, 0.25 becomes about 0.16.
            t = t * t * (3 - 2 * t);
            position = Vector3.Lerp(previous.Object.Position, position, t);
            rotation = Quaternion.Slerp(previous.Object.Rotation, rotation, t);
            fieldOfView = float.Lerp(previous.FieldOfView, fieldOfView, t);
        }
        Object.SetPose(position, rotation);
        camera.FieldOfView = fieldOfView;
    }
}
