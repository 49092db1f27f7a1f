namespace Windage.Battle.Shooter.Arrows;

/// <summary>Tells what a flying grenade touches.</summary>
public sealed class GrenadeArrowCollisionHandler : Component
{
    protected override void OnTriggerEnter(Collider other) => EventBus.Broadcast("GRENADE_MOVE_COLLISION", other);
}
