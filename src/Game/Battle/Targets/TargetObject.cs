namespace Windage.Battle.Targets;

/// <summary>One target of a battle: its row, its model and its life.</summary>
public sealed class TargetObject
{
    public TargetDataDefine m_targetData { get; set; } = null!;
    public TargetController? targetCtrl { get; set; }

    /// <summary>The target's middle; its root where the model names none.</summary>
    public SceneObject transCenter { get; set; } = null!;
    public SceneObject? ModelCenter { get; set; }
    public NormalBehavior? normalBehavior { get; set; }
    public Engine.Animation.Animator? animator { get; set; }
    public bool s_isDead { get; set; }

    /// <summary>A projectile ends its flight in it.</summary>
    public bool IsStopArrowMoving => false;

    public void sparkleOnCollision(ArrowObject arrow) { }

    /// <summary>Blinks, as a routine of whoever shows it.</summary>
    public System.Collections.IEnumerator spark(SceneObject node) { yield break; }
}
