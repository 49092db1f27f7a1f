namespace Windage.Battle.Shooter.Arrows;

public enum ArrowState { fly, hit }

/// <summary>The effects that go with a projectile.</summary>
public sealed class ArrowEffectManager
{
    public void stopArrowFx(ArrowState state) { }
}
