namespace Windage.Battle.Flow;

/// <summary>The player's state within one battle. (What is saved of the player is the profile's PlayerInfo.)</summary>
public sealed class BattlePlayerInfo
{
    public WeaponDefine? weapon { get; set; }
}
