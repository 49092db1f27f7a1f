using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Rendering.Rig;

namespace Windage.Battle.Field.Cameras;

/// <summary>Goes straight from one place to another, which may move meanwhile.</summary>
public sealed class PathCameraAnimationControl : CameraAnimationControlBase
{
    private readonly PathCart dollyCart;
    private readonly CameraPath smoothPath;
    private readonly float stageTime;
    private readonly Func<Vector3> getStartPos, getEndPos;

    public PathCameraAnimationControl(SceneObject parentRoot, SceneObject lookTarget, Func<Vector3> getStartPos, Func<Vector3> getEndPos, float stageTime, float fov)
    {
        (this.getStartPos, this.getEndPos, this.stageTime) = (getStartPos, getEndPos, stageTime);
        smoothPath = new SceneObject("SmoothPath", parentRoot).Add<CameraPath>();
        smoothPath.Points = [smoothPath.Object.ToLocal(getStartPos()), smoothPath.Object.ToLocal(getEndPos())];
        SceneObject cart = new("DollyCart", parentRoot) { Position = getStartPos() };
        dollyCart = cart.Add(new PathCart { Path = smoothPath, Ease = Ease.InOutSine });
        virtualCamera = NewCamera("PathVirtualCamera", parentRoot, lookTarget, fov);
        (virtualCamera.Follow, virtualCamera.Path) = (cart, smoothPath);
    }

    public override VirtualCamera virtualCamera { get; }

    public override void Begin()
    {
        dollyCart.Travel(stageTime);
        smoothPath.SetPoint(0, getStartPos());
    }

    public override void Tick(float seconds) => smoothPath.SetPoint(1, getEndPos());
}
