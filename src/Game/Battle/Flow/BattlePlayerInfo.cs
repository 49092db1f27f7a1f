namespace Windage.Battle.Flow;

/// <summary>The player's state within one battle. (What is saved of the player is the profile's PlayerInfo.)</summary>
public sealed class BattlePlayerInfo
{
    /// <summary>The level of the battle.</summary>
    public int choosenFieldID { get; set; }
    public BattleType gameType { get; set; }
    public TemporaryWeaponType tempWeaponType { get; set; }
    public WeaponDefine? weapon { get; set; }
}
