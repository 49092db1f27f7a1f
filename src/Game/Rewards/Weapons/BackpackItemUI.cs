/*
 * Draws one weapon's card from the player's data and reports clicks on it. InitializeData has to
 * come first, because it sets weaponItem, which InitState reads. InitState then works out State
 * and derives the marks, the progress bar and the red point from it; the panel calls it again when
 * the player's weapons change. A click only raises Selected, and the panel answers through
 * OnSelect.
 */
namespace Windage.Rewards.Weapons;

/// <summary>A weapon in the backpack: the player's, for sale, or still in pieces.</summary>
public class BackpackItemUI : Component
{
    [Child] public Image Icon { get; set; } = null!;
    [Child] public Image weaponLevel { get; set; } = null!;
    [Child("Name")] public Label weaponName { get; set; } = null!;
    [Child] public SceneObject equipLogo { get; set; } = null!;

    /// <summary>It is the player's, though another one is in use.</summary>
    [Child] public SceneObject acquired { get; set; } = null!;
    [Child] public SceneObject collecting { get; set; } = null!;
    [Child] public SceneObject Lock { get; set; } = null!;
    [Child] public SceneObject select_gain { get; set; } = null!;
    [Child] public SceneObject redPoint { get; set; } = null!;

    /// <summary>Today an advert brings pieces of it.</summary>
    [Child] public SceneObject go_randomAd { get; set; } = null!;

    [Hidden] public WeaponDefine weaponItem { get; private set; } = null!;
    [Hidden] public WeaponState State { get; private set; }

    /// <summary>The level that brings it; 0 for what is bought or gathered.</summary>
    [Hidden] public int WonAtLevel { get; private set; }

    public event Action<BackpackItemUI>? Selected;

    protected override void OnCreated() => Require<Button>().Clicked += () => Selected?.Invoke(this);

    public void InitializeData(WeaponDefine weapon)
    {
        weaponItem = weapon;
        (Icon.Sprite, weaponLevel.Sprite, weaponName.Text) = (GlobalDataSource.GetUnlockWeaponImg(weapon.id), GlobalDataSource.GetWeaponGrade(weapon.grade), weapon.name);
        // Only a weapon with price 0 is looked up as a level's reward; a priced one gets 0, which
        // the tests below read as not won by a level.
        WonAtLevel = weapon.price == 0 ? UIManager.LevelOfReward(weapon.id) : 0;
        InitState();
    }

    public virtual void InitState()
    {
        Player player = Player.instance;
        int pieces = player.GetFragmentCounts(weaponItem.id);
        if (pieces >= weaponItem.maxFragmentCount || !player.IsWeaponInactive(weaponItem.id) && StateLinks.Instance.Switches.IsRemoveCurrency)
            Prizes.Complete(weaponItem);
        // Read after Prizes.Complete, so that what it changes shows at once. Owning goes before
        // being for sale, and the rest is Inactive.
        State = player.IsWeaponOwn(weaponItem.id) ? WeaponState.Own : IsForSale ? WeaponState.InStock : WeaponState.Inactive;
        equipLogo.Active = player.IsWeaponInUse(weaponItem.id);
        acquired.Active = State == WeaponState.Own && !equipLogo.Active;
        collecting.Active = State != WeaponState.Own && WonAtLevel == 0;
        // 15 of 20 pieces fill 0.75 and 25 of 20 stop at 1; a maximum of 0 divides by 1 instead.
        collecting["Fill"].Require<Image>().Amount = Math.Min(pieces / (float)Math.Max(weaponItem.maxFragmentCount, 1), 1);
        collecting["Value"].Require<Label>().Text = $"{Math.Min(pieces, weaponItem.maxFragmentCount)}/{weaponItem.maxFragmentCount}";
        Lock.Active = State != WeaponState.Own && WonAtLevel > 0;
        Lock["Text"].Require<Label>().Text = Texts.Say("LEVEL {0}", WonAtLevel);
        // CanBuy reads State and WonAtLevel, so this has to come after both are set.
        redPoint.Active = CanBuy;
    }

    protected virtual bool IsForSale => !Player.instance.IsWeaponInactive(weaponItem.id);

    public virtual void OnSelect(bool isSelected) => select_gain.Active = isSelected;

    public bool CanBuy => State == WeaponState.InStock && WonAtLevel == 0 && WeaponPurchase.CanPurChase(weaponItem);
}
