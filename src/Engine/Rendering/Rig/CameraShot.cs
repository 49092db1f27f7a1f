using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Rig;

/// <summary>Something that can take over the camera while it is enabled: one point of view, or several after each other.</summary>
public abstract class CameraShot : Component
{
    /// <summary>The highest one drives the camera; among equals, the one enabled last.</summary>
    public int Priority { get; set; }

    protected internal override void OnEnabled() => Object.World.Shared<ShotList>().Add(this);
    protected internal override void OnDisabled() => Object.World.Shared<ShotList>().Remove(this);

    /// <summary>The point of view so many seconds after it took over, and how long the change to it lasts.</summary>
    internal abstract VirtualCamera? At(float seconds, out float blend);
}

/// <summary>The shots that want the camera, the strongest last.</summary>
internal sealed class ShotList
{
    private readonly List<CameraShot> shots = [];

    public void Add(CameraShot shot) => shots.Add(shot);
    public void Remove(CameraShot shot) => shots.Remove(shot);

    public CameraShot? Strongest
    {
        get
        {
            CameraShot? best = null;
            foreach (CameraShot shot in shots)
                if (best is null || shot.Priority >= best.Priority)
                    best = shot;
            return best;
        }
    }
}
