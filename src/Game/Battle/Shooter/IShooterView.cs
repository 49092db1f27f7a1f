namespace Windage.Battle.Shooter;

/// <summary>What the player's touches change on the battle's panel. The battle's view has it.</summary>
public interface IShooterView
{
    /// <summary>Whether another weapon may be taken now.</summary>
    bool CanSwitchWeapon { set; }

    /// <summary>Shows or hides the button that gives up the shot.</summary>
    void AimCancel(bool enable);

    /// <summary>A finger is on that button, or has left it.</summary>
    void CancelBtnContrl(bool pressed);

    /// <summary>A draw was broken off.</summary>
    void OnCancelPrepare() { }

    /// <summary>A pistol has shot all it had.</summary>
    void UseItemReduceAttackRange() { }
}
