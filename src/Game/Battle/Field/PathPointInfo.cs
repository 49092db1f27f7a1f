namespace Windage.Battle.Field;

/// <summary>A place on the way of enemies that walk through rooms.</summary>
public sealed class PathPointInfo : Component
{
    /// <summary>They attack from the next place on.</summary>
    public bool attackNextPoint { get; set; }

    /// <summary>The circle by which whoever lays out a field sees the place, and the steps it is drawn in.</summary>
    public bool mDisplay { get; set; } = true;
    public float mRadius { get; set; } = 0.5f;
    public float mTheta { get; set; } = 0.01f;

    /// <summary>Who hides there; nobody else will.</summary>
    [Hidden] public Component? TakenBy { get; set; }

    public Vector3 postion => Object.Position;
}
