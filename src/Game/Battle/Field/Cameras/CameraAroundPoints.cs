/*
 * Glides an object to a listed place or back to the reset pose, driven by a countdown timer. A new
 * move starts from wherever the object is by then.
 */
namespace Windage.Battle.Field.Cameras;

/// <summary>Moves a camera between places round a thing that is shown, and back.</summary>
public sealed class CameraAroundPoints(Vector3 resetPosition, Quaternion resetRotation, SceneObject[] pointArray)
{
    private SafeCallBackCountDown? move;

    /// <summary>An index without a place changes nothing.</summary>
    public void CreatMove(SceneObject target, int index, float time)
    {
        // As uint, -1 becomes 4294967295, so one comparison rejects negative indices too.
        if ((uint)index < (uint)pointArray.Length)
            Move(target, pointArray[index].Position, pointArray[index].Rotation, time);
    }

    public void Reset(SceneObject target, float time) => Move(target, resetPosition, resetRotation, time);

    private void Move(SceneObject target, Vector3 place, Quaternion turn, float time)
    {
        // Otherwise two timers would pull at the pose together.
        if (move is not null)
            TimerSystemManager.Instance.RemoveTimer(TimerSystemId.Normal, move);
        Vector3 from = target.Position;
        Quaternion facing = target.Rotation;
        move = new SafeCallBackCountDown(time, 0.01f, (float left) =>
        {
            // With time 2 and 0.5 left, way is 0.75; a time of 0 goes straight to the end without
            // dividing.
            float way = time > 0 ? Math.Clamp(1 - left / time, 0, 1) : 1;
            target.SetPose(Vector3.Lerp(from, place, way), Quaternion.Slerp(facing, turn, way));
        }, null) { executionObject = target };
        TimerSystemManager.Instance.AddTimer(TimerSystemId.Normal, move);
    }
}
