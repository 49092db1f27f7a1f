using System.Numerics;

namespace Windage.Battle.Field;

/// <summary>Ties a battle to its field: sounds, particles, the opening show, the wind in the sky.</summary>
public sealed class FieldManager
{
    /// <summary>None for a field without a plug-in.</summary>
    public IBaseField? mField { get; }

    /// <summary>The opening show is over.</summary>
    public bool AttendAnimOk { get; private set; }

    public void Load(FieldDataDefine field, FieldShapeDataDefine shape, BattleType gameType) { }

    /// <summary>Plays the level's opening; the callback hears <see cref="Shoot_Res_Status.AttendAnim"/> at its end.</summary>
    public void PlayAttend(Action<Shoot_Res_Status>? jobdone, Shooter.Shooter shooter) { }

    /// <summary>A tap while the opening runs.</summary>
    public void JumpAttend(Action<Shoot_Res_Status>? jobdone = null, Action? button = null) { }

    /// <summary>Each round's wind.</summary>
    public void windTakeEffect(Vector3 wind) { }

    /// <summary>The battle's view goes.</summary>
    public void Destroy() { }
}
