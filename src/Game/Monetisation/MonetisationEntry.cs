/*
 * Connects ads, reports and feature switches to the rest of the game at start-up. OnCreated
 * settles the test group first, then adds the ad components and fills the Links objects, through
 * which battle, menus, modes, results, rewards and profile reach them. OnStart starts GMS and sees
 * to the Google conversion check. The group lives in Preferences and its switches in ContrastTest;
 * Switch copies some of them into BattleLinks, while the nested Switched and StateAds look up the
 * current state whenever they are asked.
 */
using Windage.Modes;
using Windage.Rewards;
using Windage.Rewards.Boxes;
using Windage.Rewards.Stamina;
using Windage.Rewards.Weapons;
using Windage.Ui.Menus;
using Windage.Ui.Results;

namespace Windage.Monetisation;

/// <summary>
/// The first component of the start-up object: sets the feature switches, starts reports and ads, and hands them to the folders below.
/// </summary>
public sealed class MonetisationEntry : Component
{
    protected override void OnCreated()
    {
        // Comes first, so that the group is chosen and its switches are thrown before the
        // components and links below can ask for them.
        InitContrastTest();
        Object.Add<AdManager>();
        Object.Add<AdPerception>();
        StateLinks.Instance.Ads = new StateAds();
        // A function and not a value, so a later Switch changes the answer without setting the
        // link again.
        StateLinks.Instance.IsOpenVulnerabilityLimit = static () => ContrastTest.IsOpenVulnerabilityLimit;
        StateLinks.Instance.Switches = new Switched();
        StateLinks.Instance.MateJoined = static mate =>
        {
            GMS.instance.Log(GameEvent.OnMateUnlock, mate);
            GMS.instance.Log(GameEvent.OnMateEquiped, mate);
        };
        BattleLinks.Instance.Reports = new BattleReports();
        MenuLinks.Instance.Reports = new MenuReports();
        (ModeLinks.Instance.Reports, ModeLinks.Instance.Country) = (new ModeReports(), static () => GMS.instance.mCountry);
        (ResultLinks.Instance.Reports, ResultLinks.Instance.PresentPrizes) = (new ResultReports(), static next => WonWeapons.Present(() => SlotMachineView.OpenForKey(next)));
        RewardLinks.Instance.Reports = new RewardReports();
        // When no companion has the skill, the battle gets 0.
        BattleLinks.Instance.GetGameMateSkill = static skill => UIManager.GetGameMateBySkillType(skill)?.skillResult ?? 0;
        Follow(ProfileLinks.Current);
        // Has to follow InitContrastTest: the client calls OnFBInitialized before Init returns,
        // and that method reads the CONTRAST_NEW mark which choosing the group sets or removes.
        InitFacebook();
        Object.World.Scenes.ActiveChanged += OnSceneChanged;
    }

    protected override void OnStart()
    {
        GMS.instance.Init();
        // The key is written in the callback, not here, so a start that ends without a reply
        // leaves the check to the next one. Once a reply has come, attributed or not, later starts
        // don't ask again.
        if (Preferences.GetInt(GoogleConversion.DoneKey) == 0)
            GoogleConversion.Check(static (attributed, reply) =>
            {
                Preferences.SetInt(GoogleConversion.DoneKey, 1);
                if (attributed)
                    AdjuestHelper.LogGoogleConversion(reply);
            });
    }

    /// <summary>
    /// Otherwise the scenes' event would hold on to this component and go on calling it after its
    /// end.
    /// </summary>
    protected override void OnDestroyed() => Object.World.Scenes.ActiveChanged -= OnSceneChanged;

    /// <summary>Stamina counts from the first lobby on.</summary>
    private void OnSceneChanged(LoadedScene before, LoadedScene now)
    {
        // GetOrAdd, because the lobby is entered again and again: a second visit finds the
        // PhysicalContrl of the first.
        if (now.Name == SceneName.GameScene)
            Object.GetOrAdd<PhysicalContrl>();
    }

    private static void InitFacebook() => SocialClient.Instance.Init(OnFBInitialized, FacebookSDKMgr.OnHideGame);

    /// <summary>The social network is there.</summary>
    private static void OnFBInitialized()
    {
        SocialClient.Instance.ActivateApp();
        Log.Info("Facebook init done");
        // The mark is there after a new draw and is removed when a later start reuses the saved
        // group, so a returning player of the same version doesn't send these two events again. A
        // group asked for by name leaves the mark as it was.
        if (Preferences.Has(ContrastTest.CONTRAST_NEW))
        {
            SocialClient.Instance.LogAppEvent("EVT_VERSION_OPEN", new KeyValuePair<string, object>("version", Global.Version));
            SocialClient.Instance.LogAppEvent("EVT_CONTRAST_TEST", new KeyValuePair<string, object>("CONTRAST_ID", GMS.ABTestId));
        }
        if (Preferences.GetInt(FacebookDeeplink.DoneKey) != 0)
            return;
        // Here the key is set as soon as Check returns, without waiting for what it finds.
        FacebookDeeplink.Check();
        Preferences.SetInt(FacebookDeeplink.DoneKey, 1);
    }

    private void InitContrastTest() => Switch(ChooseGroup());

    /// <summary>Other features from now on; what is open keeps those it was built with.</summary>
    public void Switch(int group)
    {
        // Has to stand before the copies: the routine's first step sets the group's switches, and
        // the lines below would otherwise read those of the group before. For an unknown id the
        // routine logs an error and leaves the switches alone, so the copies repeat the old
        // values.
        StartRoutine(ContrastTest.Init(group));
        BattleLinks battle = BattleLinks.Instance;
        // These are plain values, not questions to ContrastTest, so a change of group reaches the
        // battle through this method.
        battle.IsOpenRanking = ContrastTest.IsOpenRanking;
        battle.AddGameMate = ContrastTest.AddGameMate;
        battle.IsUseLevelItem = ContrastTest.IsUseLevelItem;
        battle.OpenWind = ContrastTest.OpenWind;
        battle.fastShooting = ContrastTest.fastShooting;
        battle.crossHairShoot = ContrastTest.crossHairShoot;
        battle.touchBtnShoot = ContrastTest.touchBtnShoot;
        battle.hengTouchBtnShoot = ContrastTest.hengTouchBtnShoot;
    }

    /// <summary>The one that was asked for; else that of an earlier start of this version, else a new draw.</summary>
    private static int ChooseGroup()
    {
        // A wanted group isn't saved: the next start without one returns to the stored group or
        // draws. A name that no group has falls through to the same steps.
        if (ContrastTest.Groups.Value.FirstOrDefault(static g => g.name == ContrastTest.Wanted.Value) is { } wanted)
            return wanted.id;
        // The key contains the version, so a new version finds -1 here and draws. A saved id whose
        // group has left the table fails the validation and is drawn anew too.
        int group = Preferences.GetInt(ContrastTest.CONTRAST_TEST_KEY, -1);
        if (group != -1 && ContrastTest.ValidateGroupId(group))
        {
            Preferences.Remove(ContrastTest.CONTRAST_NEW);
            return group;
        }
        group = ContrastTest.RandomGroupId();
        Preferences.SetInt(ContrastTest.CONTRAST_TEST_KEY, group);
        Preferences.SetInt(ContrastTest.CONTRAST_NEW, 1);
        // At start-up the group is chosen before InitFacebook runs, so the client isn't ready yet
        // and the report has to wait for it.
        Game.WaitCallUntil(static () => SocialClient.Instance.IsInitialized, () => LogContrastTestGroupIdInFB(group));
        AdjuestHelper.Instance.LogABTestingGroupId(group);
        return group;
    }

    /// <summary>
    /// GetGroupName throws for an id that no group has; the id passed here comes straight from the
    /// draw.
    /// </summary>
    private static void LogContrastTestGroupIdInFB(int group)
    {
        string name = ContrastTest.GetGroupName(group);
        SocialClient.Instance.LogAppEvent("fb_mobile_complete_registration", new KeyValuePair<string, object>("fb_registration_method", name));
        Log.Info($"Facebook LogAppEvent: {name}");
    }

    private static void Follow(ProfileLinks profile)
    {
        profile.IsDungeonOpen = static () => ContrastTest.AddDungeonExpedition;
        // The order matters: IsInitialized is asked before AdManager.instance is touched.
        profile.IsAdReady = static () => AdPerception.isOverNoAdLevel && AdManager.IsInitialized && AdManager.instance.interstitialAdState == AdState.Loaded;
        profile.GoldChanged += static (change, reason, balance) => AdjuestHelper.Instance.LogMoneyChange("gold", change, reason, balance, "");
        profile.LevelRaised += static level => EventRecorder.Instance.Log(new Report(EventTable.Game, "AccountLevel", [new("level", level)]));
        profile.FirstTalentAffordable += static () => GMS.instance.Log(GameEvent.OnFirstOpenTalentEnoughPoint);
        profile.DailyGoldUsed += static (day, free, ad) =>
        {
            // One day's use becomes two events, the free count and the advert count, both under
            // the same day.
            GMS.instance.Log(GameEvent.OnClickFreeGoldByDay, day, EventTable.TextOf(free));
            GMS.instance.Log(GameEvent.OnClickADGoldByDay, day, EventTable.TextOf(ad));
        };
    }

    /// <summary>
    /// Asks ContrastTest at each read, so a change of group shows at once, unlike the copies in
    /// BattleLinks.
    /// </summary>
    private sealed class Switched : ISwitches
    {
        public bool IsOpenTask => ContrastTest.IsOpenTask;
        public bool IsWeaponLevelUp => ContrastTest.IsWeaponLevelUp;
        public bool AddGameMate => ContrastTest.AddGameMate;
        public bool AddDungeonExpedition => ContrastTest.AddDungeonExpedition;
        public bool AddLottery10 => ContrastTest.AddLottery10;
        public bool IsOpenRanking => ContrastTest.IsOpenRanking;
        public bool IsNoStab => ContrastTest.IsNoStab;
        public bool IsOriginalMap => ContrastTest.IsOriginalMap;
        /// <summary>
        /// Comes from a setting of the running game, not from the group's list of switches.
        /// </summary>
        public bool IsRemoveCurrency => ContrastTest.IsRemoveCurrency;
        public bool persistentBanner => ContrastTest.persistentBanner;
        public bool overwriteCfg => ContrastTest.overwriteCfg;
        public bool IsV2 => ContrastTest.IsV2;
        public bool weaponAwardIn10_100 => ContrastTest.weaponAwardIn10_100;
        public bool weaponAwardIn10_50 => ContrastTest.weaponAwardIn10_50;
        public bool weaponAwardIn10_480 => ContrastTest.weaponAwardIn10_480;
    }

    private sealed class StateAds : IAds
    {
        public bool IsInitialized => AdManager.IsInitialized;
        public bool IsInterstitialLoaded => AdManager.IsInitialized && AdManager.instance.interstitialAdState == AdState.Loaded;
        public bool HasLoadedFakeRwdAd => AdManager.IsInitialized && AdManager.instance.HasLoadedFakeRwdAd;
        public bool isOverNoAdLevel => AdPerception.isOverNoAdLevel;
        /// <summary>
        /// An open card counts even without a manager, since &amp;&amp; binds tighter than ||;
        /// failing that, an advert the manager has on its way counts as shown.
        /// </summary>
        public bool IsShown => World.Current.Scenes.FindComponent<AdCard>() is not null || AdManager.IsInitialized && AdManager.instance.IsOnItsWay;

        public void Close()
        {
            // Without a card, or while its button can't be pressed yet, nothing happens.
            if (World.Current.Scenes.FindComponent<AdCard>() is { Close: { CanBePressed: true } close })
                close.Click();
        }

        /// <summary>
        /// The manager reports three values; the caller hears just the first, whether the reward
        /// was earned.
        /// </summary>
        public void LoadAndShowRewardedAd(Action<bool> rewardCallback, float timeout) =>
            AdManager.instance.LoadAndShowRewardedAd((earned, _, _) => rewardCallback(earned), timeout);

        /// <summary>
        /// Holds for one call: PlayInterstitialAd clears the flag when it meets it.
        /// </summary>
        public void SkipNextInterstitial() => GMSExt.IsSkipNextINTER_Ad.Value = true;

        /// <summary>What is watched for a draw counts among the adverts between levels.</summary>
        public void LogRewardedAd(string tag, string type, bool watched)
        {
            // The type decides the event. Without one, a watched advert is logged by its tag and
            // an unwatched one as failed, with the current level. A name from RewardedAdType, such
            // as "DoubleReward", is logged with the watched flag. Any other name has to be an
            // InterstitialAdType, or Enum.Parse throws; tag and watched are then dropped.
            if (type.Length == 0 && watched)
                GMS.instance.LogRewardedAd(tag);
            else if (type.Length == 0)
                GMS.instance.Log(GameEvent.LogRewardedAdFailed, tag, "", EventTable.TextOf(GlobalDataSource.Instance.currentLevelID));
            else if (Enum.TryParse(type, out RewardedAdType rewarded))
                GMS.instance.LogRewardedAd(tag, rewarded, watched);
            else
                GMS.instance.LogInterstitialAd(Enum.Parse<InterstitialAdType>(type));
        }

        public void LoadAndShowFakeRwdAd(Action<bool> rewardCallback, float timeout) => AdManager.instance.LoadAndShowFakeRwdAd(rewardCallback, timeout);

        public void PlayInterstitialAd()
        {
            // The skip is looked at before the advert, so it is used up even when none was loaded;
            // the following call may show one again.
            if (GMSExt.IsSkipNextINTER_Ad)
                GMSExt.IsSkipNextINTER_Ad.Value = false;
            else if (isOverNoAdLevel && IsInterstitialLoaded)
                AdManager.instance.ShowInterstitialAd(static () => GMS.instance.LogInterstitialAd(InterstitialAdType.LEVEL_END));
        }

        public void CancelRewardedAdLoadAndPlay()
        {
            if (AdManager.IsInitialized)
                AdManager.instance.CancelRewardedAdLoadAndPlay();
        }
    }
}
