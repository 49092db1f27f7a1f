namespace Windage.Battle.Shooter.Arrows;

/// <summary>The battle's projectiles.</summary>
public sealed class ArrowManager
{
    /// <summary>The next battle gets a fresh pool.</summary>
    public static void clearInstance() { }
}
