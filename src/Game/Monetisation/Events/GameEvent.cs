/*
 * Lists the events that can be reported; EventTable finds them by parsing the first cell of each
 * line in events.csv, minding upper and lower case. A new or renamed member needs its line there
 * in the same change: without it the whole file is refused, and Shared falls back to an empty
 * table that reports nothing.
 */
namespace Windage.Monetisation.Events;

/// <summary>What the game reports. Arguments, names and keys of each stand in content/events.csv.</summary>
public enum GameEvent
{
    /// <summary>
    /// The first two take tag, ad type and level; LogRewardedAdOfTag takes the tag alone.
    /// </summary>
    LogRewardedAd, LogRewardedAdFailed, LogRewardedAdOfTag, LogInterstitialAd, LogLevelStart, LogLevelEnd, LogFirstLogin, LogWeaponUse, LogWeaponPurchase,
    LogSlotMachineOpen, LogSlotMachineAdRequest, LogRewardBoxOpen, LogBannerShow, LogRewardBoxAdRequest, LogAd2Weapon,
    LogUnlockCS, LogCSLevelEnter, LogCSLevelWin, LogCSLevelFail,
    OnMateFunctionUnlock, OnEnterMatePanel, OnMateUnlock, OnMateEquiped, OnTalentDrawCount, OnFirstOpenTalentEnoughPoint, OnEnterDungeon, OnEnterTalent,
    OnLottery10Unlock, OnEnterLottery10, OnLottery3, OnLottery10, OnLottery,
    OnUnLockRank, OnEnterRankingPanel, OnRankingSuccess, OnEnterRankLevel, OnPopAddPowerPanel, OnClickTop50Btn, OnClickRankingReset,
    OnClickRankingResetConfirm, OnCurRankRoundComplete,
    OnPassDungeonLevel, OnFailDungeonLevel, OnClickDungeonGrid, OnResultDungeonLevel,
    OnOpenLevelItemViewAD, OnWatchLevelItemAD, OnConsumeLevelItem, OnUnuseItemEnterLevel, OnNoItemEnterLevel, OnRandomLevelItemReward,
    LogUnlimitPowerLevelEnter, LogUnlimitPowerLevelWin, OnWeaponPowerup,
    OnEnterADGetGold, OnClickFreeGold, OnClickAdGold, OnClickFreeGoldByDay, OnClickADGoldByDay,
    HitVulnerability, HitNormal, UpdateTip, Horsehoney, AnimalAttackDeath, TaskOnEnter, TaskOnQuickJump, TaskGetReward,
    LogReview, LogClickBtnReview, LogLevelReplay, LogChangeWeapon, LogLevelLeftBullet,
}
