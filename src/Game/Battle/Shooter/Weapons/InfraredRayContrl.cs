namespace Windage.Battle.Shooter.Weapons;

/// <summary>Sets the beam of a laser sight back to where it leaves the sight.</summary>
public sealed class InfraredRayContrl : Component
{
    public const string IR1 = "LaserSight_01", IR2 = "LaserSight_02";

    public SceneObject launchingPoint { get; set; } = null!;

    /// <param name="sight">None for a weapon without one.</param>
    public void SetIRLaunchPoint(string sight)
    {
        if (sight.Length > 0)
            launchingPoint.LocalPosition = launchingPoint.LocalPosition with { Z = 0 };
    }
}
