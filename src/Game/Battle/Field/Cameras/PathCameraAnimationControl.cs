using Windage.Engine.Rendering.Rig;

namespace Windage.Battle.Field.Cameras;

/// <summary>Goes from one place to another, which may move meanwhile: straight, or round what lies between.</summary>
public sealed class PathCameraAnimationControl : CameraAnimationControlBase
{
    private readonly PathCart dollyCart;
    private readonly CameraPath smoothPath;
    private readonly float stageTime;
    private readonly Func<Vector3> getStartPos, getEndPos;
    private Vector3 start, bend;

    public PathCameraAnimationControl(SceneObject parentRoot, SceneObject lookTarget, Func<Vector3> getStartPos, Func<Vector3> getEndPos, float stageTime, float fov)
    {
        (this.getStartPos, this.getEndPos, this.stageTime) = (getStartPos, getEndPos, stageTime);
        start = getStartPos();
        smoothPath = new SceneObject("SmoothPath", parentRoot).Add<CameraPath>();
        smoothPath.Points = new Vector3[3];
        SetWay();
        SceneObject cart = new("DollyCart", parentRoot) { Position = start };
        dollyCart = cart.Add(new PathCart { Path = smoothPath, Ease = Ease.InOutSine });
        virtualCamera = NewCamera("PathVirtualCamera", parentRoot, lookTarget, fov);
        (virtualCamera.Follow, virtualCamera.Path) = (cart, smoothPath);
    }

    public override VirtualCamera virtualCamera { get; }

    public override void Begin()
    {
        dollyCart.Travel(stageTime);
        start = getStartPos();
        Vector3 end = getEndPos();
        bend = CameraPlace.Between(start, end) - (start + end) / 2;
        SetWay();
    }

    public override void Tick(float seconds) => SetWay();

    private void SetWay()
    {
        Vector3 end = getEndPos();
        smoothPath.SetPoint(0, start);
        smoothPath.SetPoint(1, (start + end) / 2 + bend);
        smoothPath.SetPoint(2, end);
    }
}
