using System.Globalization;
using Windage.Engine.Ui;

namespace Windage.Modes.Practice;

/// <summary>One attribute of a machine gun, beside the best that the range has to offer.</summary>
public sealed class WeaponAttributeItem : Component
{
    private const int NameText = 110000;

    /// <summary>Which of the weapon's attributes it shows.</summary>
    public PropertyOrder properOrder { get; set; }

    [Child("Text")] public Label descriptionText { get; set; } = null!;
    [Child("Bar/Fill")] public Image propertyImg { get; set; } = null!;
    [Child("Value")] public Label price { get; set; } = null!;

    public void SetAttributeState(WeaponDefine weapon)
    {
        if (Row(weapon) is not { } row)
            return;
        float value = row.ValueList[0], best = value, least = value;
        foreach (WeaponDefine other in Player.GetWeaponList())
            if (Row(other) is { } its)
                (best, least) = (Math.Max(best, its.ValueList[0]), Math.Min(least, its.ValueList[0]));
        // Of the seconds that a refill takes, few are good.
        propertyImg.Amount = row.propertyType == (int)AttributeType.Reload ? least / value : value / best;
        descriptionText.Text = Texts.GetLanguage(NameText + row.propertyType, "");
        price.Text = value.ToString("0.#", CultureInfo.InvariantCulture);
    }

    private WeaponPropertyDefine? Row(WeaponDefine weapon) =>
        (int)properOrder < weapon.muzzleProperties.Length ? DataManager.Instance.csvData.GetWeaponPropertyByID(weapon.muzzleProperties[(int)properOrder]) : null;
}
