/*
 * Gathers constants that panels and battle read, and builds uiPathDic, the table that
 * UIBaseController uses to find a panel's template. Each path is worked out once, when the class
 * is initialised: an entry in Elsewhere wins, then membership in NamedPanel adds "Panel", and
 * otherwise the tag's own name serves. Static initialisers run from top to bottom, so both
 * collections must stay above uiPathDic, or it would read them as null.
 */
namespace Windage.Core.Panels;

/// <summary>Where the templates of panels are, and the numbers and names that battle, interface and sound share.</summary>
public static partial class GlobalConstans
{
    // ---- templates by tag: "NEW_Templates/<tag>", some with "Panel" behind, some elsewhere

    private static readonly HashSet<UITag> NamedPanel =
    [
        UITag.Splash, UITag.Loading, UITag.ShootQuit, UITag.GameQuit, UITag.Roller, UITag.Main, UITag.Statement, UITag.SwitchWeapon, UITag.MaskBG,
        UITag.BattleNormal, UITag.BattleTimer, UITag.ReplenishBullet, UITag.ModelShow, UITag.BattleReward, UITag.FrisbeeUI, UITag.StatementTimer,
        UITag.AnimalInformationUI, UITag.FrisbeeUIChild, UITag.FailReason,
    ];

    /// <summary>
    /// Whole paths for tags whose template breaks the naming rule. An entry here makes NamedPanel
    /// irrelevant for that tag, and repeating a key silently keeps the later path.
    /// </summary>
    private static readonly Dictionary<UITag, string> Elsewhere = new()
    {
        [UITag.Evaluate] = "NEW_Templates/EvaluationPopUp",
        [UITag.GuideHand] = "NEW_Templates/FingerGuide",
        [UITag.RecommendWeaponUpgrade] = "NEW_Templates/ReCommendPowerPanel",
        [UITag.Quasimirror] = "NEW_Templates/Quasi-mirror",
        [UITag.WeaponChoose] = "NEW_Templates/WeaponShowPanel",
        [UITag.WeaponWarn] = "NEW_Templates/WeaponPropertyPanel",
        [UITag.WeaponStrengthenUIPanel] = "Templates/WeaponUpdate/WeaponStrengthen",
        [UITag.HuntTaskUIPanel] = "NEW_Templates/HuntBattleTaskPanel",
        [UITag.AnimalHeadIcon] = "NEW_Templates/AnimalHead",
        [UITag.AnimalOrganIcon] = "NEW_Templates/AnimalOrgan",
        [UITag.AnimalMainBattle] = "NEW_Templates/BattleMainUIPanel",
        [UITag.Bullet] = "NEW_Templates/BulletItem",
        [UITag.BattleBalancePanel] = "NEW_Templates/BattleBalanceUIPanel",
        [UITag.CountDownPanel] = "NEW_Templates/CountDownUIPanel",
        [UITag.BattleRewardItem] = "NEW_Templates/RewardIcon",
        [UITag.WeaponNameToggle] = "NEW_Templates/Tog_WeaponID",
    };

    /// <summary>
    /// Loading gives "NEW_Templates/LoadingPanel" through NamedPanel, and Bullet gives
    /// "NEW_Templates/BulletItem" through Elsewhere. Each defined tag gets an entry, so a new one
    /// needs work here only if its template is named otherwise. Whether the template exists isn't
    /// checked until the panel is opened. Two tag names with the same value would make ToDictionary
    /// throw and the whole class fail to initialise.
    /// </summary>
    public static IReadOnlyDictionary<UITag, string> uiPathDic { get; } = Enum.GetValues<UITag>().ToDictionary(
        tag => tag, tag => Elsewhere.GetValueOrDefault(tag) ?? $"NEW_Templates/{tag}{(NamedPanel.Contains(tag) ? "Panel" : "")}");

    // ---- numbers

    public const float noEvaluateBtnOffsetY = 100, RunGlobalPowerDirectionOffsetX = 0.15f, ShootMissBulletSpeed = 200000, ShootTargetBulletSpeed = 100,
        CloseShootRange = 50, BulletUniformSpeedRatio = 0.2f, BulletaccelerateTimeRatio = 0.6f, ArrowRotateSpeed = 0.2f, ChangePointDis = 10,
        waitRewardADTime = 3, CircleUIDiameter = 83;

    public const int OpenRecommendlevel = 20, PopOpenLevel = 10, CanUseThermal = 10006, adGiveGold = 500, BulletValue = 10, OpenVulnerabilityLevel = 6,
        renderTextureWidth = 1024, renderTextureHeight = 1024, DANGERDuration = 3, OneChapterLevelCount = 30;

    /// <summary>Hunts are numbered from here on.</summary>
    public const int FirstHunt = 10001;

    /// <summary>
    /// Fixed numbers, while UIBaseController looks its layer up by name; if the layers are
    /// renumbered, these have to be changed by hand.
    /// </summary>
    public const int GroundLayer = 14, WaterLayer = 27, VisceraLayer = 28;

    // ---- texts

    public const string BattleRewardCameraTemplate = "NEW_Templates/UIObjectCamera", BattleRewardGunPath = "Weapon/WeaponAward/{0}",
        WeaponUpgradeGunPath = "Weapon/WeaponTemplateBackpack/{0}", SplashTemplatePath = "NEW_Templates/LoadingPanel_EN",
        SplashFingerGuidePath = "NEW_Templates/FingerGuide", bloodLoadPath = "Templates/Effect/Blood_01", effectPrefix = "Templates/Effect/{0}{1}";

    /// <summary>
    /// The two layers here are names, not numbers like those above.
    /// </summary>
    public const string LayerJvJiao = "JvJiao", LayerWall = "Wall", noADTip = "PLEASE RETRY IT LATER", TimerLevelPassTip = "This level has been passed";

    /// <summary>
    /// Here the constant and its text often differ: BattleTipAppearAni01 holds
    /// "BattleTipAppearAni". Renaming a constant therefore leaves the clip it asks for unchanged,
    /// but the text must match the clip exactly. When UISubController is given a name its
    /// ClipPlayer lacks, it plays nothing and takes the length as 0, without a log entry.
    /// </summary>
    public const string DefaultEnterAnimationClipName = "PanelEnter", DefaultExitAnimationClipName = "", UIAnimClipName_Evaluate = "EvaluationOfpromptAniNew",
        BattleTipAppearAni01 = "BattleTipAppearAni", BattleTipAppearAni02 = "BattleTipAppear02Ani", FailReasonPanelEnter = "FailReasonPanelAni",
        SwitchWeaponCloseAni = "SwitchWeaponClose", CountDownStartAnimationName = "CountDownStartAni", TimeOutAnimationName = "TimeOutAni",
        RollerRandomAnimation = "RandomAnimation", RollerRandomRotateAni = "RandomRotateAni", RollerRandomUnlockAni = "RandomUnlockAni",
        RollerRandomLevelUnlock = "RandomLevelUnlock", RollerNormalAnimation = "PreScrollAni";

    /// <summary>The tag of objects that a shot treats as targets.</summary>
    public const string AnimalTag = "target";

    /// <summary>Targets that die lying down.</summary>
    public static readonly IReadOnlySet<int> LieDownAnimalIDs = new HashSet<int> { 10000, 10001, 10002, 10004, 10005, 10006, 10007, 10011, 10012, 10020 };
}
