namespace Windage.Battle.Shooter.Weapons;

/// <summary>What the projectile lies on until it leaves. Guns have one too.</summary>
public sealed class Bow : Component
{
    [Child("anim_node/arrow_root")] public SceneObject arrow_root { get; set; } = null!;

    /// <summary>The one that lies on it now; none while it flies.</summary>
    [Hidden]
    public ArrowObject? arrowObj
    {
        get => field && field.Object.Parent == arrow_root ? field : null;
        set
        {
            field = value;
            if (!value)
                return;
            SceneUtils.AddChild(value.Object, arrow_root);
            value.Object.SetLocalPose(Vector3.Zero, Angles.FromEuler(ArrowObject.DISPLAY_ROT));
        }
    }

    /// <summary>Seconds that a projectile takes at that speed.</summary>
    public static float GetTotalFlightTime(Vector3 start, Vector3 destination, float velocity) => Vector3.Distance(start, destination) / velocity;
}
