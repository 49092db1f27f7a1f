/*
 * Sets the camera's local pose once on entering and undoes nothing on leaving, so the picture
 * stands until something else moves it.
 */
namespace Windage.Battle.Field.Cameras;

/// <summary>A still picture.</summary>
public sealed class OpeningOfAShowStep_Ainmal01(Camera showCamera, Vector3 position, Quaternion rotate, Action? OnEnterEvent) : OpeningOfAShowStepBase(OnEnterEvent)
{
    public override void InitializationData() { }

    public override void OnEnter() => showCamera.Object.SetLocalPose(position, rotate);
}
