namespace Windage.Engine.Rendering.Rig;

/// <summary>One part of a sequence: how long it is held, and how long the change to it lasts; 0 is a cut.</summary>
public readonly record struct CameraStep(VirtualCamera Camera, float Hold, float Blend = 0);

/// <summary>Points of view after each other, from the moment it takes over the camera. The last one stays.</summary>
public sealed class CameraSequence : CameraShot
{
    /// <summary>Their own cameras should be disabled, or they compete for the camera by themselves.</summary>
    [Scene.Hidden] public List<CameraStep> Steps { get; } = [];

    internal override VirtualCamera? At(float seconds, out float blend)
    {
        blend = 0;
        for (int i = 0; i < Steps.Count; i++)
        {
            if (seconds < Steps[i].Hold || i == Steps.Count - 1)
            {
                blend = Steps[i].Blend;
                return Steps[i].Camera;
            }
            seconds -= Steps[i].Hold;
        }
        return null;
    }
}
