namespace Windage.Rewards.Weapons;

/// <summary>A weapon in the shop. It is for sale as in the arsenal: from its chapter on, or once it was unlocked.</summary>
public sealed class WeaponItemUI : BackPackItemView
{
    [Child] public SceneObject price { get; set; } = null!;

    /// <summary>It was unlocked or paid with adverts, and the player hasn't looked at it here.</summary>
    [Child] public SceneObject newSign { get; set; } = null!;

    /// <summary>Shrinks until the next advert can be watched.</summary>
    [Child] public Image mask { get; set; } = null!;

    protected override bool IsForSale => base.IsForSale || weaponItem.price > 0 && GlobalDataSource.Instance.chapter >= weaponItem.unlockLevel;

    public override void InitState()
    {
        base.InitState();
        collecting.Active &= weaponItem.price == 0;
        price.Active = State == WeaponState.InStock && WonAtLevel == 0;
        newSign.Active = price.Active && (WeaponPurchase.IsForAdverts(weaponItem) ? WeaponPurchase.IsPaidByAdverts(weaponItem) : WeaponPurchase.IsNew(weaponItem));
        redPoint.Active &= !newSign.Active;
        SetCurrencyKind();
        if (State != WeaponState.Inactive || weaponItem.price == 0)
            return;
        Lock.Active = true;
        Lock["Text"].Require<Label>().Text = Texts.Say("CHAP{0}", weaponItem.unlockLevel);
    }

    /// <param name="left">What is left of the time between two adverts, from 1 to 0.</param>
    public void OnADCooling(float left) => mask.Amount = price.Active && WeaponPurchase.IsForAdverts(weaponItem) ? Math.Max(left, 0) : 0;

    private void SetCurrencyKind()
    {
        price["Icon"].Require<Image>().Sprite = Resources.Load<Sprite>(WeaponPurchase.Picture(weaponItem));
        price["Value"].Require<Label>().Text = WeaponPurchase.Price(weaponItem);
    }
}
