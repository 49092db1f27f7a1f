/*
 * Picks the icon by currency type, with a coin for all that is not a diamond, and writes the
 * amount as a number.
 */
namespace Windage.Ui.Hud.Pieces;

/// <summary>Gold or diamonds that rise from a target.</summary>
public sealed class TextItem : Component
{
    [Child("Icon")] public Image currencyImg { get; set; } = null!;
    [Child("Text")] public Label currencyVaule { get; set; } = null!;

    public void SetItemInfo(Currency currency)
    {
        currencyImg.Sprite = Items.Icon(currency.type == CurrencyType.Diamond ? "diamond" : "coin");
        currencyVaule.SetNumber(currency.value);
    }
}
