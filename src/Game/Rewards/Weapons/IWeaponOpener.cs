namespace Windage.Rewards.Weapons;

/// <summary>The screen in which a weapon was won or chosen, and which goes on with it.</summary>
public interface IWeaponOpener
{
    /// <summary>The player takes it: buy it where it still costs something, and put it in his hands.</summary>
    void OnPurchaseAndEquip();

    /// <summary>He leaves it for now.</summary>
    void OnReceiveWeapon();
}
