namespace Windage.Core.Panels;

/// <summary>What open panels can be told. Beside a name stands the argument that goes with it, if any.</summary>
public enum UIMessageContent : short
{
    LoadingAssetOver,
    UpdateLoadingProgress,
    OpenTitleUseShow,
    OpenTitleHpShow,
    OpenTitleGoldShow,
    OpenMainButton,
    AutoUpdateMaskBGColor,
    UpdateBattleScore,
    UpdateBattleButtle,
    UpdateBattleButtle2,
    OpenCancelBtn,
    CloseCancelBtn,
    UpdateGoldShow,
    UpdateBattleTimer,
    InitFrisbeeData,
    UpdateFrisbeeData,
    ShowWaveUI,
    AddGoldUI,
    OpenTimerAnimation,
    OpenEndTimerAnimation,
    GunAttributeFlyUI,
    UpdateTimerGoldUI,
    AnimationEventProgress,
    UpdateShowRewardWeaponToArrow,
    ResetShowRewardWeapon,
    OpenWeaponStrength,
    ShowSwitchWeaponBtn,
    UpdateObjectName,
    UpdateShowCircle,
    AddHitUI, // string: where it was hit
    UpdateShowDANGER,
    AnimalInformationShow,
    SetScopeImage, // bool: looking through it
    UpdateItemData,
    UpdateHuntTaskData,
    UpdateKillCondition,
    UpdateLevelTimer, // string: the time left
    UpdateAlertTimer, // float: seconds left
    UpdateBatteryElectricQuantity, // float: charge left, 0 to 1
    ElectricQuantityDepletion,
    WeaponDimBuy,
    WeaponGolBuy,
    WeaponRefresh,
    GotoWeaponShopUp,
}
