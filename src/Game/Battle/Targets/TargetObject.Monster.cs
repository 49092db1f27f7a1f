namespace Windage.Battle.Targets;

// Monsters of combat rooms: what the room's sheet and the effects of skills give them.
public sealed partial class TargetObject
{
    private const float Alert = 40, MostDodge = 70;

    /// <summary>What leads it, shows it, lets it throw things, makes it stronger, and warns of it: what its model has of these.</summary>
    public EnemyController? EnemyCtrl { get; private set; }
    public MonsterAnimController? AnimCtrl { get; private set; }
    public SkillController? SkillCtrl { get; private set; }
    public BuffManager? buffMgr { get; private set; }
    public BlastingPromptCtrl? blastTipCtrl { get; set; }

    /// <summary>The way it takes into its room, and the seconds until it is through the door.</summary>
    public int monsterPathType { get; set; }
    public float passDoorTime { get; set; }

    public float BaseDamage { get; set; }
    public float BoomRadius { get; set; }
    public int[] Skills { get; set; } = [];

    /// <summary>What it leaves behind.</summary>
    public int DropTargetID { get; set; }
    public string DropUnTarget { get; set; } = "";

    public string ShowSound { get; set; } = "";
    public string MoveSound { get; set; } = "";

    /// <summary>Plays while it moves, on the node of the second name.</summary>
    public string MoveEffect { get; set; } = "";
    public string MoveEffectAttach { get; set; } = "";

    /// <summary>In percent: how likely it steps aside, as it is made and now.</summary>
    public float mDodge { get; set; }
    public float CurDodge { get; private set; }

    public float MoveSpeed { get; private set; }

    /// <summary>Whoever moves it takes over the new speed.</summary>
    public event Action<float>? MoveSpeedChanged;

    public void IncreaseDodge() => CurDodge = Alert;
    public void ResetDodge() => CurDodge = mDodge;
    public void AddDodge(float value) => CurDodge += value;
    public void ReduceDodge(float value) => CurDodge = Math.Clamp(CurDodge - value, 0, MostDodge);

    public void AddBaseDamage(float value) => BaseDamage += value;
    public void ReduceBaseDamage(float value) => BaseDamage -= value;

    public void AddMoveSpeed(float value)
    {
        MoveSpeed += value;
        MoveSpeedChanged?.Invoke(MoveSpeed);
    }

    public void ReduceMoveSpeed(float value) => AddMoveSpeed(-value);

    private void InitMonster()
    {
        (EnemyCtrl, AnimCtrl, SkillCtrl, buffMgr) = (m_objShape.Get<EnemyController>(), m_objShape.Get<MonsterAnimController>(), m_objShape.Get<SkillController>(), m_objShape.Get<BuffManager>());
        if (AnimCtrl is { } shown)
            shown.Monster = this;
        SkillCtrl?.Init(this);
        buffMgr?.Init(this);
        if (EnemyCtrl is not { } mover)
            return;
        (mMonsterType, monsterPathType) = (mover.Kind, m_targetData.RouteType);
        MoveSpeed = MathF.Max(m_targetData.MoveSpeed, 0.1f) * (AnimCtrl?.WalkSpeed ?? 5);
        MoveSpeedChanged += mover.ResetMoveSpeed;
        mover.Init(this, 0);
    }

    /// <summary>Its round has come: it enters its room.</summary>
    private void EnterRoom()
    {
        if (EnemyCtrl is not { } mover || s_isDead)
            return;
        if (mMonsterType is MonsterType.Box or MonsterType.Blast)
            mover.BoxActive();
        else
            mover.MonsterActive();
    }
}
