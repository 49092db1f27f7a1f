/*
 * Drives a cart along a path already drawn in the template, over stageTime, with the camera aimed
 * at lookTarget. The constructor finds the parts below parentRoot and sets them up; Begin only
 * starts the cart.
 */
using Windage.Engine.Rendering.Rig;

namespace Windage.Battle.Field.Cameras;

/// <summary>Follows the way that the move's template draws: its children "PathVirtualCamera", "DollyCart" and "SmoothPath".</summary>
public sealed class PathCameraAnimationControlTemplate : CameraAnimationControlBase
{
    private const int Resolution = 22;

    private readonly PathCart dollyCart;
    private readonly float stageTime;

    public PathCameraAnimationControlTemplate(SceneObject parentRoot, SceneObject lookTarget, Func<Vector3> getStartPos, float stageTime, float fov, bool isAutoAddInitialPoint)
    {
        this.stageTime = stageTime;
        virtualCamera = parentRoot["PathVirtualCamera"].Require<VirtualCamera>();
        dollyCart = parentRoot["DollyCart"].Require<PathCart>();
        CameraPath smoothPath = parentRoot["SmoothPath"].Require<CameraPath>();
        (virtualCamera.Enabled, virtualCamera.Target, virtualCamera.FieldOfView, virtualCamera.Above) = (false, lookTarget, fov, CameraPlace.LowestEye);
        dollyCart.Speed = 0;
        if (!isAutoAddInitialPoint)
            return;
        // The start is read once, turned into the path's local space and put first: four drawn
        // points become five, in unchanged order. Without this step the template's own points and
        // resolution stay.
        smoothPath.Points = [smoothPath.Object.ToLocal(getStartPos()), .. smoothPath.Points];
        smoothPath.Resolution = Resolution;
    }

    public override VirtualCamera virtualCamera { get; }

    public override void Begin() => dollyCart.Travel(stageTime);
}
