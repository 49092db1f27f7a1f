namespace Windage.Battle.Creatures;

/// <summary>On the alarm zone of a dead animal: the living who come near it take alarm, except in the first levels.</summary>
public sealed class DeathLaterTriggerScript : Component
{
    private const int FirstLevel = 15;

    protected override void OnTriggerEnter(Collider other)
    {
        // How far somebody hears doesn't bring him nearer.
        if (!other.IsTrigger && GlobalDataSource.Instance.currentLevelID >= FirstLevel
            && TargetManager.Instance?.GetAllTargets().Find(t => t.FindCollider(other)) is { s_isDead: false, normalBehavior: { } animal })
            animal.Alert();
    }
}
