/*
 * Fills the two buy buttons and the discount tag for one weapon. Show decides whether the price is
 * lowered and the weapon locked, and ShowPrice fills the button of each currency. Nothing is kept
 * between calls, so a changed weapon needs a new Show.
 */
using System.Globalization;

namespace Windage.Ui.Shop;

/// <summary>The two buttons that buy a weapon, for gold and for diamonds, with a lower price beside the full one and the chapter that is asked for.</summary>
public sealed class PriceTags
{
    private const int DiscountText = 60209;
    private const float Beside = 128;

    private readonly SceneObject gold, diamonds, discount;

    public PriceTags(SceneObject gold, SceneObject diamonds, SceneObject discount) => (this.gold, this.diamonds, this.discount) = (gold, diamonds, discount);

    public void Show(WeaponData weapon)
    {
        bool isCheaper = !weapon.IsOwned && weapon.IsForSale && weapon.actualProportion < 1;
        // Both buttons come before the discount tag, whose place depends on which of them is left
        // active.
        ShowPrice(gold, "originalText", weapon, CostData.CurrencyType.Gold, isCheaper);
        ShowPrice(diamonds, "discountText", weapon, CostData.CurrencyType.Diamond, isCheaper);
        SceneObject tag = gold["tag"];
        bool isLocked = weapon.weaponState == ShopWeaponState.Unlock;
        tag.Active = isLocked;
        // The grey is only a look: ArsenalPanel.Buy does the refusing, and for gold alone.
        gold.Require<UiGroup>().Grey = isLocked ? 0.85f : 0;
        tag["Text"].Require<Label>().Text = Texts.Say("CHAP{0}", weapon.unlockBuyLevel);
        discount.Active = isCheaper;
        // Between two full prices, or beside the only one.
        discount.Rect!.Anchored = discount.Rect.Anchored with { X = gold.Active && diamonds.Active ? 0 : Beside };
        // The percentage comes from the proportion, not from the rounded price: at 0.85 a full
        // 5000 becomes 4250, is cut to 4200, and the tag still says 15.
        if (isCheaper)
            discount["Text"].Require<Label>().Text = string.Format(CultureInfo.InvariantCulture, Texts.GetLanguage(DiscountText), MathF.Round((1 - weapon.actualProportion) * 100));
    }

    private static void ShowPrice(SceneObject button, string fullPrice, WeaponData weapon, CostData.CurrencyType currency, bool isCheaper)
    {
        int full = weapon.currentCost[(int)currency].value;
        button.Active = !weapon.IsOwned && full > 0;
        button["Text"].Require<Label>().Text = ArsenalPanel.Money(weapon.GetCoinValue(currency));
        SceneObject old = button[fullPrice];
        old.Active = isCheaper;
        old.Require<Label>().Text = ArsenalPanel.Money(full);
    }
}
