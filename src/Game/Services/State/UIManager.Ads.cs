namespace Windage.Services.State;

// What holds between two adverts, and what stands around them.
public sealed partial class UIManager
{
    /// <summary>Seconds from one advert to the next: in the shop, and where weapons are earned.</summary>
    public const float CoolingTimeAtRest = 5;
    public const float AdRewardCountDown = 10;

    private const float BannerHeight = 90;
    private const int FirstLevelWithAds = 8;

    /// <summary>Gold for an advert, and the seconds to wait once it has brought a weapon.</summary>
    public const int AdRewardDollars = 500, AdRewardCD = 180;

    /// <summary>From this level on reward boxes can be had for adverts.</summary>
    public const int boxRewardAdOpenLV = 13;

    private static readonly PerGame<SceneObject?> adEnterPanel = new(static () => null), adExhibitionUI = new(static () => null);

    /// <summary>Set after an advert; the wait begins, and each frame tells how much of it is left.</summary>
    public static readonly PerGame<bool> IsAdCountDown = new(false), IsAdRewardCd = new(false);
    public static readonly PerGame<float> coolingTime = new(CoolingTimeAtRest), AdRewardTime = new(AdRewardCountDown);
    public static readonly PerGame<Action<float>?> onCoolingToComplete = new(static () => null), onAdRewardToComplete = new(static () => null);

    /// <summary>An upgrade in the practice panel can still be had for an advert.</summary>
    public static readonly PerGame<bool> upgradeAdEnable = new(true);

    public static float CoolingTime => coolingTime;
    public static bool IsOpenAdBlock => PlayerProxy.Instance.maxlevel >= FirstLevelWithAds;

    /// <summary>Weapons for adverts are off, and nothing is marked as one.</summary>
    public static bool IsOpenAdRewardFun => false;
    public static bool IsAdRewardWeapon(int weaponId) => IsOpenAdRewardFun && GetAdRewardUnlockCount(weaponId) > 0;

    /// <summary>Announces an advert, then calls back; at once if there is no panel to announce it.</summary>
    public static void OnPlayInterstitialAd(Action callBack)
    {
        if (Lasting(adEnterPanel, "UnPack/InterstitialEnterTip")?.Get<IInterstitialNotice>() is { } notice)
            notice.OnInterstitialEnter(callBack);
        else
            callBack();
    }

    /// <summary>Makes room for the strip of adverts, where there is one.</summary>
    public static void CreatAdBgPanel()
    {
        if (StateLinks.Instance.Switches.persistentBanner)
            Lasting(adExhibitionUI, "UnPack/AdExhibitionUI")?.Get<IAdExhibition>()?.OnShowBanner(BannerHeight);
    }

    private static SceneObject? Lasting(PerGame<SceneObject?> kept, string path)
    {
        if (kept.Value is { } there && there)
            return there;
        kept.Value = Resources.Load<Template>(path)?.Instantiate();
        kept.Value?.SurviveLoads();
        return kept.Value;
    }

    private static void CountDown(PerGame<bool> isOn, PerGame<float> left, float atRest, PerGame<Action<float>?> told)
    {
        if (!isOn)
            return;
        left.Value -= Time.Delta;
        told.Value?.Invoke(left);
        if (left > 0)
            return;
        isOn.Value = false;
        left.Value = atRest;
    }
}
