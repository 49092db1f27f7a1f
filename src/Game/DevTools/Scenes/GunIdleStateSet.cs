using Windage.Engine.Input;

namespace Windage.DevTools.Scenes;

/// <summary>How a weapon is lowered, by key: 1 at the pace of shots, 2 at that of a refill.</summary>
[Requires(typeof(FPSShooterWeapon))]
public sealed class GunIdleStateSet : Component
{
    protected override void Tick()
    {
        if (Keys.WasPressed(Key.D1))
            Rest(0);
        else if (Keys.WasPressed(Key.D2))
            Rest(1);
    }

    private void Rest(float idleState)
    {
        FPSShooterWeapon weapon = Require<FPSShooterWeapon>();
        weapon.m_idleState = idleState;
        weapon.UpdateParam();
    }
}
