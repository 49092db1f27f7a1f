using System.Numerics;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>Something that moves a model's bones by clips.</summary>
internal interface IBoneMover
{
    /// <summary>Mixes the clips that play now into the pose.</summary>
    void Pose(BonePose pose);
}

/// <summary>A component beside a model that changes its pose after the clips, such as a head that turns to something.</summary>
public interface IPoseAddition
{
    void Adjust(BonePose pose);
}

/// <summary>
/// The moving bones of one model. The pose is worked out when somebody looks at it, the camera or a ray, so that unseen creatures
/// cost nothing.
/// </summary>
internal sealed class Posing(ModelRenderer body, Skeleton skeleton, IBoneMover mover)
{
    private bool stale = true;

    public BonePose Pose { get; } = new(skeleton);
    public IBoneMover Mover => mover;

    public Matrix4x4[] Matrices
    {
        get
        {
            if (!stale)
                return Pose.Matrices;
            // First, since an addition may look at something that hangs on these bones.
            stale = false;
            Pose.Begin();
            mover.Pose(Pose);
            Pose.Finish();
            IReadOnlyList<Component> beside = body.Object.Components;
            for (int i = 0; i < beside.Count; i++)
                if (beside[i] is IPoseAddition addition && beside[i].IsRunning)
                    addition.Adjust(Pose);
            return Pose.Matrices;
        }
    }

    /// <summary>Time went on: the next look sees new bones, and what hangs on them has moved.</summary>
    public void Changed()
    {
        stale = true;
        body.MarkMountsMoved();
    }
}
