/*
 * Offers one affordable weapon in a small box with a buy button. ExhibitionPurchasable picks it,
 * notes its id in the shared UIManager.shownWeapons and shows the box; the button buys that
 * weapon, hides the box and calls Bought.
 */
namespace Windage.Rewards.Weapons;

/// <summary>The dearest weapon in the arsenal that the player can pay right now, for diamonds before gold. Each is suggested once until the game is closed.</summary>
public sealed class SuggestToBuyInfo : Component
{
    private WeaponDefine? weapon;

    [Child] public Image weaponImg { get; set; } = null!;
    [Child] public Label weaponName { get; set; } = null!;
    [Child] public Button btn { get; set; } = null!;

    [Hidden] public Action? Bought { get; set; }

    protected override void OnCreated() => btn.Clicked += OnClickPurchaseWeapon;

    public void ExhibitionPurchasable()
    {
        // False sorts before true, so weapons not for gold come first whatever they cost: one for
        // 50 diamonds beats one for 9000 gold. Within each currency the highest price wins.
        weapon = DataManager.Instance.csvData.Weapon.Where(static row => !UIManager.shownWeapons.Value.Contains(row.id) && !UIManager.IsAdRewardWeapon(row.id)
                && !Player.instance.IsWeaponInactive(row.id) && WeaponPurchase.CanPurChase(row))
            .OrderBy(WeaponPurchase.IsForGold).ThenByDescending(static row => row.price).FirstOrDefault();
        if (weapon is null)
            return;
        // Noted when it is shown, not when it is bought, so an ignored offer does not return
        // either.
        UIManager.shownWeapons.Value.Add(weapon.id);
        (weaponImg.Sprite, weaponName.Text) = (GlobalDataSource.GetUnlockWeaponImg(weapon.id), weapon.name);
        WeaponPurchase.ShowPrice(btn, weapon);
        Object.Active = true;
        SoundManager.Instance.Play(GlobalConstans.SE_PITH_ON);
    }

    private void OnClickPurchaseWeapon()
    {
        // If the purchase fails the box stays open and Bought is not called.
        if (weapon is null || !WeaponPurchase.Buy(weapon, "suggest buy weapon"))
            return;
        Object.Active = false;
        Bought?.Invoke();
    }
}
