/*
 * Shows one weapon at a time, and starts afresh from UpdateShow, which WeaponLarge_DataInjection
 * calls after each turn, equip or upgrade. UpdateShow fills the name and the power bar, then
 * chooses the buttons by the weapon's state and the player's gold, and last brings in the model
 * with its parts. That order matters: modelOf still names the weapon shown before while the bar is
 * drawn. The clicks are wired by the page, which also reads IsCanUpdate to place the guiding hand.
 */
using Windage.Ui.Hud;
using Windage.Ui.Shop;
using Windage.Ui.Widgets;

namespace Windage.Rewards.Weapons;

/// <summary>A weapon as large as the screen: its power, the parts that upgrades bring it, and what can be done with it.</summary>
public sealed class WeaponLarge : Component
{
    /// <summary>
    /// EquipmentGun stores these values as numbers through SetWeaponInfo, so their order must stay:
    /// 0, 1, 2.
    /// </summary>
    public enum WeaponState { Unlock, CanEquipped, Equipped }
    public enum GuideType { LeftArrow, RightArrow, UpdateButton, EquipButton }

    private const float Rise = 0.5f;

    private SceneObject? model;
    /// <summary>
    /// The weaponID that model was made for; compared to tell an upgrade of the same weapon from a
    /// turn to another.
    /// </summary>
    private int modelOf;
    private bool canUpdate;

    /// <summary>A light behind the weapon that has just grown stronger.</summary>
    [Child] public ClipPlayer levelUpEffect { get; set; } = null!;
    [Child] public ModelWindow Window { get; set; } = null!;
    [Child] public Label m_nameText { get; set; } = null!;
    [Child] public Image m_levelImage { get; set; } = null!;
    [Child] public Button m_leftArrow_Button { get; set; } = null!;
    [Child] public Button m_rightArrow_Button { get; set; } = null!;
    [Child] public SceneObject attributeInfo { get; set; } = null!;
    [Child("attributeInfo/attributeValue")] public Label attributeValue { get; set; } = null!;
    [Child("attributeInfo/attributeSlider/Fill")] public Image attributeSlider { get; set; } = null!;
    [Child] public SceneObject progressList { get; set; } = null!;
    [Child] public Label lockTips { get; set; } = null!;
    [Child("Deeds/m_updateAttribute")] public Button m_updateAttribute { get; set; } = null!;
    [Child("Deeds/m_updateByAd")] public RewardedAdButton m_updateByAd { get; set; } = null!;
    [Child("Deeds/m_equipmentButton")] public Button m_equipmentButton { get; set; } = null!;
    [Child("Deeds/equipedObj")] public SceneObject equipedObj { get; set; } = null!;
    [Child("Deeds/m_goto_Button")] public Button m_goto_Button { get; set; } = null!;
    [Child] public SceneObject m_guideHand { get; set; } = null!;

    public void UpdateShow(WeaponData weapon, bool hasLeft, bool hasRight)
    {
        (m_nameText.Text, m_levelImage.Sprite) = (weapon.name, GlobalDataSource.GetWeaponGrade(weapon.grade));
        (m_leftArrow_Button.Object.Active, m_rightArrow_Button.Object.Active) = (hasLeft, hasRight);
        // isOver starts true, so a weapon without properties costs 0 and offers no upgrade.
        bool isOwned = weapon.IsOwned, isOver = true;
        attributeInfo.Active = isOwned && weapon.muzzlePropertiesArray.Length > 0;
        if (weapon.muzzlePropertiesArray is [var power, ..])
        {
            isOver = power.isUpgradeOver;
            // Level 3 of 12 fills 0.25 of the bar; Math.Max keeps a maxLevel of 0 from dividing by
            // zero.
            float share = power.level / (float)Math.Max(power.maxLevel, 1);
            // The bar glides only when the same weapon has gained; for another weapon it jumps,
            // since a rise would look like an upgrade.
            if (modelOf == weapon.weaponID && share > attributeSlider.Amount)
                Tween.Value(attributeSlider.Amount, share, Rise, value => attributeSlider.Amount = value, attributeInfo);
            else
                attributeSlider.Amount = share;
            // Both values are cut to whole numbers before subtracting, so the sum agrees with the
            // next display: 10.6 to 12.2 reads 10 +2, not +1.
            attributeValue.Text = isOver ? $"{(int)power.value}" : $"{(int)power.value} [lime]+{(int)power.GetValueByLevel(power.level + 1) - (int)power.value}[/]";
        }
        OnWeaponStateChange(weapon);
        // One upgrade pays for each property that isn't at its end, so their first costs are added
        // up.
        UpdateInsufficientGold(isOwned && !isOver ? weapon.muzzlePropertiesArray.Where(static record => !record.isUpgradeOver).Sum(static record => record.costDatas[0].value) : 0);
        ShowWeaponMode(weapon.weaponID);
    }

    private void OnWeaponStateChange(WeaponData weapon)
    {
        equipedObj.Active = weapon.weaponState == ShopWeaponState.Equipped;
        m_equipmentButton.Object.Active = weapon.weaponState == ShopWeaponState.CanEquipped;
        // Leads to where the weapon can be had; lockTips explains only when there is no such way.
        m_goto_Button.Object.Active = !weapon.IsOwned && (weapon.IsForSale || weapon.canLookADGet);
        lockTips.Text = weapon.IsOwned || m_goto_Button.Object.Active ? "" : weapon.describe;
    }

    /// <summary>Who is short of gold may watch an advert for it.</summary>
    private void UpdateInsufficientGold(int cost)
    {
        // Having exactly the cost is enough. With 300 against 500 the advert button replaces the
        // upgrade button while adverts are left today; otherwise the upgrade button stays, its
        // price in red.
        bool isShort = Player.instance.dollars < cost, isByAd = isShort && Player.instance.GetAdDayCount() > 0;
        canUpdate = cost > 0 && !isShort;
        m_updateByAd.Object.Active = cost > 0 && isByAd;
        m_updateAttribute.Object.Active = cost > 0 && !isByAd;
        Label price = m_updateAttribute.Object["Text"].Require<Label>();
        price.Text = isShort ? $"[red]{Global.CurrencyScaleConversion(cost)}[/]" : Global.CurrencyScaleConversion(cost);
    }

    public bool IsCanUpdate() => canUpdate;

    private void ShowWeaponMode(int weaponID)
    {
        // An upgrade keeps the model that stands there; only its parts are looked at again below.
        if (modelOf != weaponID)
        {
            model?.Destroy();
            (model, modelOf) = (ModelWindow.MakeWeapon(weaponID, Window.Stage), weaponID);
            model?.Add<TouchHelp>();
            model?.Add<WeaponPartShow>();
        }
        model?.Require<WeaponPartShow>().Show(weaponID);
        WeaponPartDefine[] parts = [.. DataManager.Instance.csvData.WeaponPart.Where(row => row.weaponID == weaponID).OrderBy(static row => row.equipLevel)];
        int reached = Player.instance.GetWeaponAttributeSumLevel(weaponID), next = 0;
        // Inactive cells are included so that they can be filled again; cells beyond the last part
        // get null.
        foreach (propertyProgressCellCtrl cell in progressList.GetAllInChildren<propertyProgressCellCtrl>(inactive: true))
            cell.InitData(next < parts.Length ? parts[next++] : null, reached);
    }

    public void Celebrate()
    {
        SoundManager.Instance.Play(GlobalConstans.SE_RESULT_TROPHY);
        levelUpEffect.Object.Active = true;
        levelUpEffect.Play();
        // Swells to 1.12 in 0.1 seconds, then settles back in 0.25.
        Tween.Scale(attributeInfo, new Vector3(1.12f), 0.1f).Done(() => Tween.Scale(attributeInfo, Vector3.One, Rise / 2));
    }

    public void OpenGuide(GuideType type)
    {
        Button at = type switch
        {
            GuideType.LeftArrow => m_leftArrow_Button,
            GuideType.RightArrow => m_rightArrow_Button,
            GuideType.UpdateButton => m_updateAttribute,
            _ => m_equipmentButton,
        };
        // There is one hand for all buttons, so it moves under the one it points at and takes its
        // place from there.
        m_guideHand.SetParent(at.Object, keepWorld: false);
        // Beside the words, not over them.
        m_guideHand.LocalPosition = new Vector3(type is GuideType.UpdateButton or GuideType.EquipButton ? 96 : 0, 0, 0);
        m_guideHand.Active = true;
    }

    public void CloseGuide() => m_guideHand.Active = false;
}
