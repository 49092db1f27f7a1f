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

    /// <summary>Tells a new player what the level is about, before its opening show, and how to shoot, after it. False when there is nothing to tell; else it calls when he has read it.</summary>
    bool GuideLevel(Action done) => false;
    bool GuideShot(Action done) => false;

    /// <summary>A rifle is being raised; that takes so many seconds.</summary>
    void OnPrepareShoot(float length) { }

    /// <summary>A draw was broken off.</summary>
    void OnCancelPrepare() { }

    /// <summary>The weapon has been filled and holds so many.</summary>
    void OnFillBulletsEnd(int inClip) { }

    /// <summary>A pistol has shot all it had.</summary>
    void UseItemReduceAttackRange() { }
}
