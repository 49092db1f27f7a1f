namespace Windage.Battle.Flow;

/// <summary>What on the screen counts the bullets.</summary>
public interface IMagazineDisplay
{
    void OnChangeWeapon(WeaponDefine weapon, BattlePlayerInfo player, bool isReward);
}
