/*
 * Gives each panel or pooled item a number that stands for it in place of a template path.
 */
namespace Windage.Core.Panels;

/// <summary>Panels and pooled interface items by number; <see cref="GlobalConstans.uiPathDic"/> says where their templates lie.</summary>
public enum UITag : short
{
    /// <summary>
    /// No value is written out, so they count up in order: Splash is 0, also the type's default,
    /// Stars 12, Crown 13. A name inserted in between shifts the number of every later one.
    /// </summary>
    Splash, Loading, ShootQuit, GameQuit, RewardItem, Roller, Main, Statement, SwitchWeaponItem, SwitchWeapon, BattleTip, MaskBG, Stars,
    Crown, GoldGet, BattleNormal, BattleTimer, BulletItem, BulletItemBG, ReplenishBullet, GunAdPanel, WeaponStrengthenPanel, ModelShow,
    BattleReward, progressCell, FrisbeeUI, FrisbeeItem, EnterArrow, Evaluate, GoldUIItem, TextUI, StatementTimer, TipUI, GuideHand,
    IconButton, RecommendWeaponUpgrade, HitUIItem, DangerArrow, AnimalInformationUI, Quasimirror, WeaponChoose, GragdeTip, WeaponWarn,
    WeaponStrengthenUIPanel, HuntTaskUIPanel, AnimalHeadIcon, AnimalOrganIcon, AnimalMainBattle, Bullet, BattleBalancePanel,
    CountDownPanel, BattleRewardItem, FrisbeeUIChild, EnterArrowFrisbee, FailReason, WeaponMainUIPanel, WeaponNameToggle,
    WeaponChooseUIPanel, WeaponUpgradeUIPanel, WeaponBuyPop, WeaponEquipPop,
}
