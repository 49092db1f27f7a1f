/*
 * Watches the life of the monster whose EnemyController is found among its parents, and lets the
 * hornets out when that life first drops below its maximum.
 */
namespace Windage.Battle.Creatures.Monsters;

/// <summary>A monster carries it: the first wound wakes the hornets.</summary>
public sealed class HornetNest : Component
{
    private TargetObject? monster;

    [Names<Template>] public string Hornets { get; set; } = "Prefabs/Effect/hornets";

    protected override void OnStart() => monster = Object.GetInParents<EnemyController>()?.targetObj;

    protected override void Tick()
    {
        if (monster is not { } carrier || carrier.m_life >= carrier.MaxLife)
            return;
        // Forgetting the monster makes this happen once only; later frames stop at the check
        // above.
        monster = null;
        if (Resources.Load<Template>(Hornets)?.Instantiate(Object.Position, System.Numerics.Quaternion.Identity) is { } hornets)
            hornets.Require<HornetController>().InitData(carrier, carrier.GetTargetMgr, BuffManager.Haste, carrier.mediator?.CurPlayer.curRound ?? 0, playerAttack: false);
    }
}
