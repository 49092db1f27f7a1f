using System.Globalization;
using Windage.Rewards.Offers;
using Windage.Ui.Hud;

namespace Windage.Modes.Practice;

/// <summary>One attribute of a machine gun, beside the best that the range has to offer. Now and then an advert improves it.</summary>
public sealed class WeaponAttributeItem : Component
{
    private const int NameText = 110000;

    /// <summary>Seconds from one wink of the advert's button to the next.</summary>
    private const float timer = 3;

    private WeaponDefine? shown;
    private float curTime;

    /// <summary>Which of the weapon's attributes it shows.</summary>
    public PropertyOrder properOrder { get; set; }

    [Child("Text")] public Label descriptionText { get; set; } = null!;
    [Child("Bar/Fill")] public Image propertyImg { get; set; } = null!;
    [Child("Value")] public Label price { get; set; } = null!;
    [Child("Ad")] public RewardedAdButton btnAd { get; set; } = null!;

    public bool CanImprove => Now is { isUpgradeOver: false };

    /// <summary>As the player has improved it.</summary>
    private AttributeInfo? Now => shown is { } weapon && Row(weapon) is { } row ? new AttributeInfo(row, Player.instance.GetAttributeUpdateInfo(weapon.id, row.ID)) : null;

    protected override void OnCreated() => btnAd.Answered += watched =>
    {
        if (watched)
            OnReceiveReward();
    };

    public void SetAttributeState(WeaponDefine weapon)
    {
        shown = weapon;
        if (Now is not { } now)
            return;
        float best = now.value, least = best;
        foreach (WeaponDefine other in Player.GetWeaponList())
            if (Row(other) is { } its)
                (best, least) = (Math.Max(best, its.ValueList[^1]), Math.Min(least, its.ValueList[^1]));
        // Of the seconds that a refill takes, few are good.
        propertyImg.Amount = now.type == AttributeType.Reload ? least / now.value : now.value / best;
        descriptionText.Text = Texts.GetLanguage(NameText + (int)now.type, "");
        price.Text = now.value.ToString("0.#", CultureInfo.InvariantCulture);
    }

    /// <summary>The button of the advert stands in the number's place, for the weapon that the player is mastering.</summary>
    public void OnSetAdState(bool isShow)
    {
        if (isShow && !(shown is { } weapon && Player.instance.IsUpgradeWeapon(weapon.id)))
            return;
        (btnAd.Object.Active, price.Object.Active) = (isShow, !isShow);
        curTime = 0;
    }

    protected override void Tick()
    {
        if (!btnAd.Object.Active || (curTime += Time.Delta) <= timer)
            return;
        curTime = 0;
        btnAd.Object.GetInChildren<ClipPlayer>()?.Play("AdBtnAnimation");
    }

    /// <summary>The advert was watched.</summary>
    public void OnReceiveReward()
    {
        if (shown is not { } weapon || Now is not { isUpgradeOver: false } now)
            return;
        UIManager.upgradeAdEnable.Value = false;
        CSAdManager.Instance.CountUpgradeAd();
        Player.instance.SetWeaponInfo(weapon.id, now.id, now.level + 1);
        // Battles sum it up anew.
        WeaponAttributeData.instance.SetWeaponAttributeValue(weapon.id, now.type, 0);
        SoundManager.Instance.Play("SE_PITH_ON");
        OnSetAdState(false);
        SetAttributeState(weapon);
    }

    private WeaponPropertyDefine? Row(WeaponDefine weapon) =>
        (int)properOrder < weapon.muzzleProperties.Length ? DataManager.Instance.csvData.GetWeaponPropertyByID(weapon.muzzleProperties[(int)properOrder]) : null;
}
