/*
 * Lets the player look through weapons and earn them one at a time with adverts. OnShow fills the
 * carousel, whose Changed event brings OnPageChanged to show the weapon and its progress. Tick
 * chooses between the lock, the count-down and the advert button. OnAsked notes the weapon at the
 * press, and OnAnswered books the advert for it in Preferences and pays the gold. The last advert
 * needed also gives the weapon, and closing its purchase screen loads the list anew.
 */
using System.Globalization;
using Windage.Rewards.Weapons;
using Windage.Ui.Hud;
using Windage.Ui.Menus.Lobby;
using Windage.Ui.Widgets;

namespace Windage.Rewards.Offers;

/// <summary>Weapons for so many adverts each, one after another; every advert brings some gold besides.</summary>
public sealed class AdRewardPanel : PrizePage, IAdWeapon
{
    private const float FillTime = 0.3f;

    private List<int> RewardList = [];
    /// <summary>
    /// The weapon on the page in view, 0 when there is none, and the one that was in view when the
    /// advert was asked for.
    /// </summary>
    private int curWeaponId, watchedFor;

    [Child("Page/Carousel")] public WeaponCarousel Carousel { get; set; } = null!;
    [Child("Page/weaponName")] public Label weaponName { get; set; } = null!;
    [Child("Page/weaponLevel")] public Image weaponLevel { get; set; } = null!;
    [Child("Page/Facts")] public WeaponFacts Facts { get; set; } = null!;
    [Child("Page/Card/prgs")] public SceneObject prgs { get; set; } = null!;
    [Child("Page/Card/txtTip1")] public Label txtTip1 { get; set; } = null!;
    [Child("Page/btnAd")] public RewardedAdButton btnAd { get; set; } = null!;

    /// <summary>In the button's place while the weapon isn't the one that counts, and between two adverts.</summary>
    [Child("Page/btnLock")] public SceneObject btnLock { get; set; } = null!;
    [Child("Page/btnCountDown")] public SceneObject btnCountDown { get; set; } = null!;

    /// <summary>The weapon that adverts count for, and how many were watched for it.</summary>
    private int curAdWeaponId => Preferences.GetInt(Global.adRewardWeapon, 0) is > 0 and var chosen ? chosen : RewardList.FirstOrDefault();
    /// <summary>
    /// There is one count, not one for each weapon; ShowProgress shows 0 for a weapon that adverts
    /// don't count for.
    /// </summary>
    private static int curAdRewardCount => Preferences.GetInt(Global.adRewardCount, 0);

    protected override void OnCreated()
    {
        base.OnCreated();
        Carousel.Changed += OnPageChanged;
        btnAd.Require<Button>().Clicked += OnAsked;
        btnAd.Answered += OnAnswered;
    }

    /// <summary>In place of the lobby's screens, tabs and all; the way back brings new ones.</summary>
    public static bool Open(int weaponId)
    {
        // Without the template the lobby stays as it is, and the caller learns of it by false.
        if (Resources.Load<Template>("UnPack/AdRewardPanel")?.Instantiate().Get<AdRewardPanel>() is not { } panel)
            return false;
        panel.OnShow(weaponId);
        Global.currLevel = 0;
        panel.Object.World.Scenes.FindComponent<UIBookMarkPanel>()?.Object.Destroy();
        return true;
    }

    public void OnShow(int weaponId)
    {
        RewardList = UIManager.GetAdRewardWeaponList();
        // A weapon that isn't in the list, such as the -1 from OnPurchaseClose, has index -1,
        // which is raised to 0, the first page.
        Carousel.Show(RewardList, Math.Max(RewardList.IndexOf(weaponId), 0));
    }

    private void OnPageChanged(int index)
    {
        curWeaponId = index < RewardList.Count ? RewardList[index] : 0;
        if (DataManager.Instance.csvData.GetWeaponByid(curWeaponId) is not { } weapon)
            return;
        (weaponName.Text, weaponLevel.Sprite) = (weapon.name, GlobalDataSource.GetWeaponGrade(weapon.grade));
        Facts.ShowWeaponInfo(weapon);
        ShowProgress();
    }

    private void ShowProgress()
    {
        int needed = UIManager.GetAdRewardUnlockCount(curWeaponId), watched = curWeaponId == curAdWeaponId ? curAdRewardCount : 0;
        prgs["Value"].Require<Label>().Text = $"{watched}/{needed}";
        // With 3 watched of 5 the card reads "3/5", the tip asks for 2 more and the bar moves from
        // where it stands to 0.6. The divisor is at least 1, so a need of 0 can't divide by zero.
        txtTip1.Text = Texts.Say("Watch {0} promotional videos to get advanced weapons!", needed - watched);
        Image bar = prgs["Fill"].Require<Image>();
        Tween.Value(bar.Amount, watched / (float)Math.Max(needed, 1), FillTime, share => bar.Amount = share, bar.Object);
    }

    protected override void Tick()
    {
        float wait = Wait();
        // With an empty list and no weapon chosen both ids are 0 and would match, so 0 is ruled
        // out first. Exactly one of the three objects below is then active.
        bool isOpen = curWeaponId != 0 && curWeaponId == curAdWeaponId;
        btnLock.Active = !isOpen;
        btnCountDown.Active = isOpen && wait > 0;
        btnAd.Object.Active = isOpen && wait <= 0;
        // Up to a minute it shows seconds and hundredths, so 12.5 reads "12:50"; above that
        // Utils.TimeFormat writes it.
        if (btnCountDown.Active)
            btnCountDown["txtCountDown"].Require<Label>().Text = wait > 60 ? Utils.TimeFormat((int)wait)
                : string.Create(CultureInfo.InvariantCulture, $"{(int)wait:D2}:{(int)(wait % 1 * 100):D2}");
    }

    /// <summary>Seconds to the next advert: some after each, and longer after one that brought a weapon, where that is on.</summary>
    private static float Wait()
    {
        float wait = UIManager.IsAdRewardCd ? UIManager.AdRewardTime.Value : 0;
        // A stored time of 0 means that no weapon's wait has begun, which leaves the short wait
        // alone.
        if (!UIManager.IsOpenAdRewardFun || Preferences.GetInt(Global.adRewardTime, 0) is not (> 0 and var since))
            return wait;
        // The longer of the two waits holds. The second is capped at AdRewardCD, so a clock set
        // back can't stretch it: with a start at 1000 and a wait of 600, it is 400 at 1200, and at
        // 500 the 1100 is cut to 600.
        return Math.Max(wait, Math.Min(since + UIManager.AdRewardCD - Utils.GetCurrentTimeUnix(), UIManager.AdRewardCD));
    }

    /// <summary>What was chosen now is what the advert counts for, whatever is looked at meanwhile.</summary>
    private void OnAsked()
    {
        watchedFor = curWeaponId;
        Carousel.IsHeld = true;
        RewardLinks.Instance.Reports.LogAd2Weapon(watchedFor, curAdRewardCount, UIManager.GetAdRewardUnlockCount(watchedFor));
    }

    private void OnAnswered(bool watched)
    {
        Carousel.IsHeld = false;
        if (!watched || watchedFor == 0)
            return;
        // Both are read before anything is stored, as the lines below reset the count and the
        // choice. With 5 needed, a stored 3 becomes 4, while a stored 4 makes 5, earns the weapon
        // and goes back to 0.
        int count = curAdRewardCount + 1, weapon = watchedFor;
        (UIManager.AdRewardTime.Value, UIManager.IsAdRewardCd.Value) = (UIManager.AdRewardCountDown, true);
        bool isEarned = count >= UIManager.GetAdRewardUnlockCount(weapon);
        Preferences.SetInt(Global.adRewardCount, isEarned ? 0 : count);
        if (isEarned)
        {
            Preferences.SetInt(Global.adRewardTime, Utils.GetCurrentTimeUnix());
            // With 0 stored, curAdWeaponId falls back to the first weapon of the list.
            Preferences.SetInt(Global.adRewardWeapon, 0);
            Player.instance.SetWeaponOwn(weapon);
        }
        Currency.PlayCurrencyAni(btnAd.Object.Rect!.ScreenPoint, UIManager.AdRewardDollars, "ad reward");
        if (isEarned)
            OnPurchaseSuccess(weapon);
        else
            ShowProgress();
    }

    private void OnPurchaseSuccess(int weapon)
    {
        RewardLinks.Instance.Reports.LogWeaponPurchase(weapon);
        WeaponPurchase.OnPurchaseSuccess(DataManager.Instance.csvData.GetWeaponByid(weapon)!, WeaponUnlockType.Shop, OnPurchaseClose);
    }

    /// <summary>On to the next weapon; when the last is won there is nothing more to see here.</summary>
    private void OnPurchaseClose()
    {
        // The purchase screen may close after this panel is gone.
        if (!this)
            return;
        OnShow(-1);
        if (RewardList.Count == 0)
            Leave();
    }
}
