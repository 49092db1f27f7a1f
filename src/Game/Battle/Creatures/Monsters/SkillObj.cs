namespace Windage.Battle.Creatures.Monsters;

/// <summary>One use of a skill: where it aims, and what it has thrown.</summary>
public sealed class SkillObj
{
    public List<SkillBulletController> bulletCtrlList { get; } = [];
    public int mCurLanuchNum { get; set; }
    public float mBaseDamage { get; set; }
    public Vector3 mPlayerPos { get; set; }

    /// <summary>Of all it has thrown.</summary>
    public int MaxHp => bulletCtrlList.Sum(static b => b.BulletObj?.GetMaxDefence() ?? 0);

    public void CreateAttackBullet(TargetObject father) => bulletCtrlList.Clear();
    public List<int> GetDefences() => [.. bulletCtrlList.SelectMany(static b => b.BulletObj?.bulletDefanceList ?? [])];
}

/// <summary>What flies at the player: how it hurts, and how much it takes.</summary>
public sealed class SkillBulletObj
{
    private const float Near = 1;

    public int bulletDamage { get; set; }
    public List<int>? bulletDefanceList { get; set; }
    public Vector3 TargetPlayerPos { get; set; }

    /// <summary>It has reached him, or has flown past.</summary>
    public bool AttackPlayer(SceneObject bullet) => Vector3.Distance(bullet.Position, TargetPlayerPos) < Near || bullet.Position.Z < TargetPlayerPos.Z;

    public int GetMaxDefence() => bulletDefanceList?.Sum() ?? 0;
}
