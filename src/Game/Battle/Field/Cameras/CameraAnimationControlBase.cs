using Windage.Engine.Rendering.Rig;

namespace Windage.Battle.Field.Cameras;

/// <summary>One stage of a camera move: a point of view, and how it gets on.</summary>
public abstract class CameraAnimationControlBase
{
    public abstract VirtualCamera virtualCamera { get; }

    /// <summary>The stage starts.</summary>
    public abstract void Begin();

    public virtual void Tick(float seconds) { }

    /// <summary>A point of view that waits for its turn and never sinks into the ground.</summary>
    private protected static VirtualCamera NewCamera(string name, SceneObject parentRoot, SceneObject lookTarget, float fov)
    {
        SceneObject made = new(name, parentRoot);
        return made.Add(new VirtualCamera { Enabled = false, Target = lookTarget, FieldOfView = fov, Above = CameraPlace.LowestEye });
    }
}
