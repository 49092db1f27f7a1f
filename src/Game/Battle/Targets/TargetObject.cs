namespace Windage.Battle.Targets;

/// <summary>One target of a battle: its row, its model, its life and whether it is dead.</summary>
public sealed partial class TargetObject
{
    /// <summary>How far the middle of any target is taken to reach.</summary>
    public const float radius = 1.8f;

    private readonly Dictionary<Collider, int> scoreColliders = [];

    private TargetObject(TargetManager manager, TargetDataDefine row)
    {
        (GetTargetMgr, m_targetData) = (manager, row);
        EventBus.AddListener("Play", Play, permanent: true);
        EventBus.AddListener("Pause", Pause, permanent: true);
    }

    public TargetManager GetTargetMgr { get; }
    public ShootMediator? mediator => GetTargetMgr.mediator;
    public TargetDataDefine m_targetData { get; }

    // ---- the model

    public SceneObject m_objShape { get; private set; } = null!;
    public TargetData? m_shape { get; private set; }
    public TargetController? targetCtrl { get; private set; }

    /// <summary>The behaviour of the model, of whatever kind.</summary>
    public AnimationPlayer? aniPlayer { get; private set; }

    /// <summary>Animals that walk have one.</summary>
    public NormalBehavior? normalBehavior { get; private set; }

    /// <summary>Plays the controller made for this row alone.</summary>
    public Animator? animator { get; private set; }

    /// <summary>The target's middle; its root where the model names none.</summary>
    public SceneObject transCenter { get; private set; } = null!;

    /// <summary>Where blasts start and strike.</summary>
    public SceneObject? ModelCenter { get; private set; }

    /// <summary>What one looks at or aims at: an animal stands with its feet where it is.</summary>
    public Vector3 Middle => (ModelCenter ? ModelCenter : transCenter).Position;

    /// <summary>An animal, alive or fallen, that hasn't left the field.</summary>
    public bool IsAnimalInField => normalBehavior && m_objShape && m_objShape.ActiveInTree;

    /// <summary>Arrows that stick in it hang here.</summary>
    public SceneObject? m_transArrowRoot { get; private set; }

    /// <summary>The target that this one is a part of.</summary>
    public TargetObject? FatherObj { get; private set; }
    public HpManager? hpManger { get; private set; }
    public RoleHaemalStrandCtrl? roleHaemalStrandCtrl { get; private set; }

    /// <summary>Of a monster in a combat room.</summary>
    public MonsterType mMonsterType { get; set; }

    // ---- its life

    public int MaxLife { get; private set; }
    public int m_life { get; set; }

    /// <summary>What the last hit took.</summary>
    public int lastDamage { get; private set; }

    /// <summary>It takes hits whatever its life.</summary>
    public bool m_isImmortal { get; private set; }

    /// <summary>Setting it tells nobody; <see cref="IsDead"/> does.</summary>
    public bool s_isDead { get; set; }

    /// <summary>Bees killed it.</summary>
    public bool HoneyAttackDead { get; set; }

    /// <summary>The round in which it died; one that takes its place joins it.</summary>
    public int mShootRound { get; private set; }

    /// <summary>It counts: for the end of the round, the score, the blood.</summary>
    public bool isRealTarget { get; private set; }

    /// <summary>Shields what lies behind it from explosions that spread.</summary>
    public bool IsBlockExplod { get; private set; }
    public bool isDistanceMark { get; private set; }

    /// <summary>A distance sign that the level's mark text names.</summary>
    public bool theSpecDistance() => GetTargetMgr.Mark.Length > 0 && GetTargetMgr.Mark.Contains(m_targetData.ResourceName.Replace("distancesign@", ""));

    /// <summary>The one that comes after it has died, and the one that it waits for.</summary>
    public TargetObject? nextTarObj { get; set; }
    public TargetObject? prevTarObj { get; set; }

    /// <summary>Of the model.</summary>
    public int ID => m_objShape ? m_objShape.Id : 0;
    public string Tag => m_objShape.Tag;
    public TargetAttribs viewAttribute => (TargetAttribs)m_targetData.Attrib;
    public EnvMaterials material => Enum.IsDefined((EnvMaterials)m_targetData.Material) ? (EnvMaterials)m_targetData.Material : EnvMaterials.None;

    /// <summary>None for a model without hit zones.</summary>
    public TargetController.ObstacleType? Kind => targetCtrl ? targetCtrl.TcType : null;

    /// <summary>Stands before the shooter instead of in the world.</summary>
    public bool IsRing => m_targetData.Type == -1;

    public bool hasNextObj => m_targetData is { DieRule: not 0, ReID: > 0 };
    public bool hasNextObjCreateImmediately => m_targetData is { DieRule: 1 or 2, ReID: > 0 };

    /// <summary>1 to 3; 0 without a limit.</summary>
    public int distanceLimist => (int)(viewAttribute & TargetAttribs.Limit_Distance_3) / (int)TargetAttribs.Limit_Distance_1;
    public bool hasDistanceLimit => distanceLimist > 0;
    public TargetRendererChange? customerRenderer => m_objShape.GetInChildren<TargetRendererChange>(inactive: true);

    public void PlayFlashAni()
    {
        if (m_objShape.Get<TargetRendererGather>() is { } gather)
            gather.playFlashAni = true;
    }

    /// <summary>The node of that name in its model, else its middle.</summary>
    public SceneObject FindNode(string name) => CommonDefines.IsEmptyString(name) ? transCenter : SceneUtils.FindChild(m_objShape, name) ?? transCenter;

    public void FindArrowRoot(string name) => m_transArrowRoot = SceneUtils.FindChild(m_objShape, name);

    public Vector3 getWorldPos() => m_objShape.Position;

    /// <summary>Where the player stands whom it faces; without a battle, the eye.</summary>
    public static Vector3 PlayerBefore(TargetObject? target) => target?.mediator?.baseView is { shooter: { } shooter } && shooter ? shooter.Object.Position
        : Engine.Rendering.Camera.Main?.Object.Position ?? default;

    public void SetPos(Vector3 position, bool world)
    {
        if (world)
            m_objShape.Position = position;
        else
            m_objShape.LocalPosition = position;
    }

    /// <summary>Leaves the target that carries it, which may break or be hidden.</summary>
    public void StandAlone()
    {
        TargetObject top = this;
        while (top.FatherObj is { } father)
            top = father;
        if (top != this)
            m_objShape.SetParent(top.m_objShape.Parent);
    }

    public void SetRotation(Vector3 euler) => m_objShape.LocalEuler = euler;
    public void SetScale(Vector3 scale) => m_objShape.LocalScale = scale;

    public override string ToString() => $"{m_targetData.ResourceName} {m_targetData.ID}{(s_isDead ? ", dead" : "")}";
}
