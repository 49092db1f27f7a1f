using System.Globalization;

namespace Windage.Services.State;

/// <summary>What the lobby can show.</summary>
public enum UIBtnType { BtnMate, BtnWeapon, BtnTargetPractice, BtnTalent, BtnLeaderboard, Max }

/// <summary>What must outlive the screens that use it. The component on the start-up object answers events that any screen may send.</summary>
public sealed partial class UIManager : Component
{
    public const int defaultRifltId = 1, defaultShotGunId = 23;

    /// <summary>What the next lobby opens; Max leaves it at the map.</summary>
    public static readonly PerGame<UIBtnType> preBtnType = new(UIBtnType.Max);

    /// <summary>Crowns are won by hitting a target that stands for them, and their result has a newer look.</summary>
    public static readonly PerGame<bool> isNewCrownSettle = new(false);

    /// <summary>A shop is open: Escape leaves that, not the game.</summary>
    public static readonly PerGame<bool> isEnterShop = new(false);

    /// <summary>What a result panel still means to do. Whoever shows another screen cancels it.</summary>
    public static readonly PerGame<Routine?> cor = new(() => null);

    public static void CancelCurrRoutine()
    {
        Game.CancelCall(cor);
        cor.Value = null;
    }

    /// <summary>The weapon to take in hand again after one that was only lent; 0 for none.</summary>
    public static int CurrUseWeapon
    {
        get => Preferences.GetInt("ARMED_WEAPON", 0);
        set => Preferences.SetInt("ARMED_WEAPON", value);
    }

    /// <summary>What was lent for a battle goes back.</summary>
    public static void TakeOwnWeapon()
    {
        if (CurrUseWeapon == 0)
            return;
        Player.instance.SetWeaponInUse(CurrUseWeapon);
        CurrUseWeapon = 0;
    }

    /// <summary>How many rewards were shown off today.</summary>
    public static int RewardExhibitionCount
    {
        get => Preferences.GetInt(CurrDateTime, 0);
        set => Preferences.SetInt(CurrDateTime, value);
    }

    /// <summary>The practice screens lie on their side.</summary>
    public static readonly PerGame<bool> isHorizontalVersion = new(false);

    /// <summary>Today, as the name under which its count is kept.</summary>
    public static string CurrDateTime => Time.UtcNow.ToLocalTime().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    protected override void OnCreated()
    {
        EventBus.AddListener<int>("ENTER_LEVEL", GlobalDataSource.Instance.EnterLevel, permanent: true);
        EventBus.AddListener("TIPS_OF_NOAD", TipOfNoAd, permanent: true);
    }

    protected override void Tick()
    {
        CountDown(IsAdCountDown, coolingTime, CoolingTimeAtRest, onCoolingToComplete);
        CountDown(IsAdRewardCd, AdRewardTime, AdRewardCountDown, onAdRewardToComplete);
    }

    protected override void OnDestroyed()
    {
        EventBus.RemoveListener<int>("ENTER_LEVEL", GlobalDataSource.Instance.EnterLevel);
        EventBus.RemoveListener("TIPS_OF_NOAD", TipOfNoAd);
    }

    public void TipOfNoAd() => Global.TipOfNoEnoughCoin?.TipsOfNoAd();
}
