/*
 * Keeps ads loaded while the game runs and reacts to battles, screens, scenes and pauses. Tick
 * asks for new ads once the game scene has been entered and the player is near noAdLevel. The end
 * of a battle starts a routine that waits briefly for an interstitial, and opening the level or
 * battle screen stops it. Scene changes create, show or remove the banner. AdManager.instance
 * throws before there are ads, so IsInitialized is asked ahead of it.
 */
using System.Collections;

namespace Windage.Monetisation.Ads;

/// <summary>Decides when to show ads that the player did not ask for, and has them loaded in time.</summary>
public sealed class AdPerception : Component
{
    /// <summary>
    /// PreloadInterval counts frames. PreloadLead counts levels: with noAdLevel 8, loading starts
    /// at maxlevel 2, well before ads may be shown.
    /// </summary>
    private const int PreloadInterval = 100, noAdStartupCount = 3, PreloadLead = 6;
    private const float FocusDelay = 2, FocusGap = 5, InterstitialWait = 5;
    private const string StartupKey = "AppStartupCount", MaxLevelKey = "CURR_MAX_LEVEL";

    /// <summary>
    /// Set when the game scene becomes active and not taken back here, so leaving that scene does
    /// not stop the loading in Tick.
    /// </summary>
    private static readonly PerGame<bool> gameEntered = new(false);

    private int frameCount;
    private bool needShowAdOnStartup;
    private Routine? focusCheck, battleEndInterstitialAdCor;

    /// <summary>Players who have not come so far see no ads of this kind.</summary>
    public static int noAdLevel => ContrastTest.IsOpenADInLevel1 ? 1 : 8;

    /// <summary>
    /// noAdLevel itself already counts as over: with 8, a maxlevel of 8 is enough.
    /// </summary>
    public static bool isOverNoAdLevel => PlayerProxy.Instance.maxlevel >= noAdLevel;

    protected override void OnCreated() => OnAppStartup();

    public void OnAppStartup()
    {
        Preferences.SetInt(StartupKey, Preferences.GetInt(StartupKey) + 1);
        needShowAdOnStartup = true;
    }

    protected override void OnStart()
    {
        EventBus.AddListener<UIEnum>("UI_OPEN", OnUIOpen, permanent: true);
        EventBus.AddListener<UIEnum>("UI_CLOSE", OnUIClose, permanent: true);
        EventBus.AddListener<int>("BATTLE_END", OnBattleEnd, permanent: true);
        Object.World.Scenes.ActiveChanged += OnActiveSceneChanged;
        Object.World.PauseChanged += OnPauseChanged;
    }

    protected override void OnDestroyed()
    {
        Object.World.Scenes.ActiveChanged -= OnActiveSceneChanged;
        Object.World.PauseChanged -= OnPauseChanged;
    }

    protected override void Tick()
    {
        // The count goes on while another condition fails, so loading starts in the first frame in
        // which all hold, and then about every 100 frames.
        if (++frameCount < PreloadInterval || !AdManager.AdEnable || !AdManager.IsInitialized || !gameEntered || PlayerProxy.Instance.maxlevel < noAdLevel - PreloadLead)
            return;
        // Asking repeatedly is harmless for interstitials: the provider ignores it while one is
        // requested or loaded. The fake rewarded ad uses the same interstitial.
        AdManager.instance.LoadInterstitialAd();
        AdManager.instance.LoadRewardedAd();
        AdManager.instance.LoadFakeRwdAd();
        frameCount = 0;
    }

    private static IEnumerator ShowInterstitial(float atMost)
    {
        if (!AdManager.AdEnable)
            yield break;
        // Bounds the wait, because an ad may never load. For players with NoForcedAds the state
        // reads Nil, so they run into this limit and see nothing.
        float until = Time.Now + atMost;
        yield return Wait.Until(() => IsLoaded() || Time.Now > until);
        // The wait also ends when time is up, so the ad has to be checked again.
        if (IsLoaded() && !World.Current.Scenes.Active.Name.Contains("Bake", StringComparison.Ordinal))
            AdManager.instance.ShowInterstitialAd(null);

        static bool IsLoaded() => AdManager.IsInitialized && AdManager.instance.interstitialAdState == AdState.Loaded;
    }

    private void OnBattleEnd(int level)
    {
        // Returning here also skips the record of the highest level below.
        if (!AdManager.IsInitialized || level < noAdLevel)
            return;
        // The pattern also fails on null, so a level without challenge data brings no ad.
        if (DataManager.Instance.csvData.GetChallengeDataByID(level) is { ConstraintType: not 1 })
        {
            // The flag skips one ad: it is cleared here, and the next battle that gets this far
            // shows one again.
            if (GMSExt.IsSkipNextINTER_Ad)
                GMSExt.IsSkipNextINTER_Ad.Value = false;
            else
            {
                battleEndInterstitialAdCor = StartRoutine(ShowInterstitial(InterstitialWait));
                // Logged when the wait begins, not when an ad appears.
                GMS.instance.LogInterstitialAd(InterstitialAdType.LEVEL_END);
            }
        }
        if (Preferences.GetInt(MaxLevelKey) < level)
            Preferences.SetInt(MaxLevelKey, level);
    }

    private void OnUIOpen(UIEnum screen)
    {
        if (!AdManager.IsInitialized)
            return;
        if (screen is UIEnum.Store or UIEnum.AdReward)
            AdManager.instance.SetBannerVisible(false);
        if (screen is not (UIEnum.Level or UIEnum.Battle))
            return;
        // A late ad must not come up over the next battle, so a wait still running ends here.
        battleEndInterstitialAdCor?.Stop();
        battleEndInterstitialAdCor = null;
    }

    private static void OnUIClose(UIEnum screen)
    {
        if (AdManager.IsInitialized && screen is (UIEnum.Store or UIEnum.AdReward))
            AdManager.instance.SetBannerVisible(true);
    }

    private void OnPauseChanged(bool paused)
    {
        // Each change drops the check before it, so quick switching leaves at most one running.
        focusCheck?.Stop();
        focusCheck = paused ? null : StartRoutine(CheckFocus());
    }

    private IEnumerator CheckFocus()
    {
        yield return Wait.Seconds(FocusDelay);
        if (needShowAdOnStartup || Preferences.GetInt(StartupKey) <= noAdStartupCount || !AdManager.IsInitialized || Time.Now - AdManager.instance.LastAdClosedTime <= FocusGap)
            yield break;
        StartRoutine(ShowInterstitial(InterstitialWait));
        GMS.instance.LogInterstitialAd(InterstitialAdType.APP_FOUCS);
    }

    private static void OnActiveSceneChanged(LoadedScene before, LoadedScene now)
    {
        // Comes before the checks below, so that entering the game is noted even while ads are off
        // or not ready.
        if (now.Name == SceneName.GameScene)
            gameEntered.Value = true;
        if (!AdManager.AdEnable || !AdManager.IsInitialized)
            return;
        if (AdManager.NoForcedAds)
        {
            AdManager.instance.SetBannerVisible(false);
            AdManager.instance.DestoryBanner();
            return;
        }
        // The pattern covers both states before && applies. A banner that is requested or loaded
        // is not created again.
        if (AdManager.instance.bannerState is AdState.Nil or AdState.Failure && isOverNoAdLevel)
            AdManager.instance.CreateBanner(static (_, _) => { });
        AdManager.instance.SetBannerVisible(true);
    }
}
