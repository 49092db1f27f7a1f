/*
 * Moves a camera along a path of nine points between a start and an end that may move. The
 * constructor builds path, cart and camera; Begin starts the cart and measures the bends round
 * obstacles; each Tick lays the path again with those same bends.
 */
using Windage.Engine.Rendering.Rig;

namespace Windage.Battle.Field.Cameras;

/// <summary>Goes from one place to another, which may move meanwhile: straight, or round what lies between.</summary>
public sealed class PathCameraAnimationControl : CameraAnimationControlBase
{
    private readonly PathCart dollyCart;
    private readonly CameraPath smoothPath;
    private readonly float stageTime;
    private readonly Func<Vector3> getStartPos, getEndPos;
    private Vector3 start;

    /// <summary>How far it keeps from the straight way at even steps.</summary>
    private readonly Vector3[] bends = new Vector3[9];

    public PathCameraAnimationControl(SceneObject parentRoot, SceneObject lookTarget, Func<Vector3> getStartPos, Func<Vector3> getEndPos, float stageTime, float fov)
    {
        (this.getStartPos, this.getEndPos, this.stageTime) = (getStartPos, getEndPos, stageTime);
        start = getStartPos();
        smoothPath = new SceneObject("SmoothPath", parentRoot).Add<CameraPath>();
        (smoothPath.Points, smoothPath.Resolution) = (new Vector3[bends.Length], 5);
        // The bends are still zero here, so the path is straight until Begin.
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
        Span<Vector3> way = stackalloc Vector3[bends.Length];
        for (int i = 0; i < way.Length; i++)
            way[i] = Straight(i);
        FlightWay.Bend(way, virtualCamera.Target!.Position);
        // Kept as offsets from the straight way, so the detour survives when the end moves: a
        // straight point that shifts by 2 units takes its path point along by 2.
        for (int i = 0; i < way.Length; i++)
            bends[i] = way[i] - Straight(i);
        SetWay();
    }

    public override void Tick(float seconds) => SetWay();

    private void SetWay()
    {
        for (int i = 0; i < bends.Length; i++)
            smoothPath.SetPoint(i, Straight(i) + bends[i]);
    }

    /// <summary>
    /// The start stays as last stored, while the end is asked for at each call. Step 0 gives the
    /// start, 4 the middle (4 / 8), 8 the end.
    /// </summary>
    private Vector3 Straight(int step) => Vector3.Lerp(start, getEndPos(), step / (bends.Length - 1f));
}
