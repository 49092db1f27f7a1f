/*
 * Shows one weapon as a card and hands the card to a callback when its button is clicked. The
 * click doesn't mark the card as chosen by itself: DungonWeaponPanel receives the callback and
 * calls SelectWeapon on all its cards, so that one alone looks chosen.
 */
namespace Windage.Modes.Dungeon;

/// <summary>A weapon that a factory of the dungeon offers.</summary>
[Requires(typeof(Button))]
public sealed class DungonWeaponItem : Component
{
    [Child("Normal")] public SceneObject normalBg { get; set; } = null!;
    [Child("Chosen")] public SceneObject selectBg { get; set; } = null!;
    [Child("Ok")] public SceneObject ok { get; set; } = null!;
    [Child("Icon")] public Image gunIcon { get; set; } = null!;
    [Child("Name")] public Label gunName { get; set; } = null!;
    [Child("Bullets/Value")] public Label bulletCountTxt { get; set; } = null!;
    [Hidden] public int weaponID { get; private set; }

    /// <summary>
    /// Meant to be called once per card, since each call adds another click handler.
    /// </summary>
    public void InitData(WeaponDefine weapon, Action<DungonWeaponItem> chosen)
    {
        weaponID = weapon.id;
        (gunName.Text, bulletCountTxt.Text) = (weapon.name, $"+{DungonManager.DungonBulletPerGun}");
        gunIcon.Sprite = GlobalDataSource.GetUnlockWeaponImg(weapon.id);
        SelectWeapon(false);
        Require<Button>().Clicked += () =>
        {
            SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
            chosen(this);
        };
    }

    public void SelectWeapon(bool select) => (normalBg.Active, selectBg.Active, ok.Active) = (!select, select, select);
}
