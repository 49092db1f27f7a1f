namespace Windage.Ui.Hud.Stock;

/// <summary>The list of weapons in a battle, as its rows know it.</summary>
public interface IWeaponList
{
    /// <summary>What can be chosen in this battle.</summary>
    IReadOnlyList<int> owendWeaponList { get; }
    WeaponType weapon_Type { get; }

    /// <summary>The row of the weapon in hand.</summary>
    DynamicWeaponItem? Selected { get; set; }
}
