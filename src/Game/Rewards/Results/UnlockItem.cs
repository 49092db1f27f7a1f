/*
 * Fills one row of the list in UnlockPanel, which makes an instance of the row template for each
 * weapon id.
 */
namespace Windage.Rewards.Results;

/// <summary>One of several weapons that were unlocked.</summary>
public sealed class UnlockItem : Component
{
    [Child] public Image gun { get; set; } = null!;
    [Child] public Label weaponName { get; set; } = null!;
    [Child] public Image weaponLevel { get; set; } = null!;

    public void SetWeaponInfo(int id)
    {
        // An id without a weapon in the table leaves the row unchanged.
        if (DataManager.Instance.csvData.GetWeaponByid(id) is { } weapon)
            (gun.Sprite, weaponName.Text, weaponLevel.Sprite) = (GlobalDataSource.GetUnlockWeaponImg(id), weapon.name, GlobalDataSource.GetWeaponGrade(weapon.grade));
    }
}
