/*
 * Speeds monsters up for a short time and takes back exactly what was added. AttachBuff picks the
 * living monsters near an emitter and calls AddBuff on each one's own BuffManager, which counts
 * the time down in Tick. Init must have set the owner first, or AddBuff refuses.
 */
namespace Windage.Battle.Creatures.Monsters;

/// <summary>What makes a monster stronger for a while. There is one kind: haste.</summary>
public sealed class BuffManager : Component
{
    public const int Haste = 1;

    private const float Lasts = 2.5f, Faster = 0.6f;

    private TargetObject? owner;
    /// <summary>
    /// While left is above 0, gained is part of the owner's speed and has to come off exactly once.
    /// </summary>
    private float left, gained;

    public void Init(TargetObject target) => owner = target;

    /// <summary>Again, and it lasts longer.</summary>
    public bool AddBuff(int buffID, bool playerAttack)
    {
        if (buffID != Haste || owner is not { s_isDead: false })
            return false;
        // Only the first haste adds speed: 5 becomes 5 + 3 = 8, and a second one within 2.5
        // seconds leaves 8 and starts the time again.
        if (left <= 0)
            owner.AddMoveSpeed(gained = owner.MoveSpeed * Faster);
        left = Lasts;
        return true;
    }

    public void DestroyAll()
    {
        if (left > 0)
            owner?.ReduceMoveSpeed(gained);
        left = 0;
    }

    protected override void Tick()
    {
        if (left > 0 && (left -= Time.Delta) <= 0)
            owner?.ReduceMoveSpeed(gained);
    }
}

/// <summary>Gives buffs to all monsters about another one.</summary>
public sealed class BuffAttachManager : Singleton<BuffAttachManager>
{
    private const float Reach = 50;

    /// <summary>False when nobody is near.</summary>
    public bool AttachBuff(int trigerBuffID, List<TargetObject> monsterList, TargetObject emitterMonster, bool playerAttack)
    {
        List<TargetObject> found = FindMonster(monsterList, emitterMonster);
        foreach (TargetObject monster in found)
            monster.buffMgr?.AddBuff(trigerBuffID, playerAttack);
        return found.Count > 0;
    }

    public static List<TargetObject> FindMonster(List<TargetObject> monsterList, TargetObject emitterMonster) =>
        monsterList.FindAll(m => m != emitterMonster && !m.s_isDead && m.buffMgr is not null && Utils.CheckDistance(m.getWorldPos(), emitterMonster.getWorldPos(), Reach));
}
