/*
 * Keeps a row of items, one for each weapon in the player's dungeon bullets, and ownGuns lists
 * those that were made. ShowOwnGun builds the row anew, AddOwnGun puts in a single weapon, and
 * ResetOwnGunBullets only has the items renew their bullets. The row opens and closes by its
 * buttons, and closes when a drag of the wall begins.
 */
namespace Windage.Modes.Dungeon;

// The weapons that are lent here, with the bullets that each still has.
public sealed partial class DungonController
{
    private const float gunWidth = 140, ScrollTime = 0.3f;
    private const int GunsInView = 4;

    private readonly List<DungonOwnWeaponItemCtrl> ownGuns = [];
    private bool mIsScroll;

    [Child] public SceneObject gunContent { get; set; } = null!;
    [Child("gunContent/View/Row")] public SceneObject gunParent { get; set; } = null!;
    [Child("gunContent/Left")] public Button btnLeft { get; set; } = null!;
    [Child("gunContent/Right")] public Button btnRight { get; set; } = null!;
    [Child("gunContent/Close")] public Button btnWeaponClose { get; set; } = null!;

    private void BindGuns()
    {
        gunContent.Active = false;
        btnGun.Clicked += () =>
        {
            SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
            gunContent.Active = !gunContent.Active;
        };
        btnWeaponClose.Clicked += () => CloseWeapons();
        // Moving the row to the right brings in the weapons on the left.
        btnLeft.Clicked += () => Scroll(gunWidth);
        btnRight.Clicked += () => Scroll(-gunWidth);
    }

    private void ShowWeaponContent() => gunContent.Active = true;

    /// <summary>False when it was closed.</summary>
    private bool CloseWeapons()
    {
        bool wasOpen = gunContent.Active;
        gunContent.Active = false;
        return wasOpen;
    }

    private void ShowOwnGun()
    {
        ClearAllGun();
        foreach (int weapon in Player.GetDungonBullets().Keys)
            Add(weapon);
    }

    private void ClearAllGun()
    {
        foreach (DungonOwnWeaponItemCtrl gun in ownGuns)
            gun.Object.Destroy();
        ownGuns.Clear();
    }

    /// <summary>The newest comes first.</summary>
    private void AddOwnGun(int weapon)
    {
        // A weapon already in the row isn't added twice. Only its place on the screen becomes the
        // first; in ownGuns it stands last.
        if (ownGuns.All(gun => gun.mWeaponID != weapon) && Add(weapon) is { } added)
            added.Object.SiblingIndex = 0;
    }

    private DungonOwnWeaponItemCtrl? Add(int weapon)
    {
        // A weapon missing from the table, or an item that can't be made, leaves row and list as
        // they were.
        if (!DataManager.Instance.csvData.Weapon.Has(weapon) || Resources.Load<Template>("Prefabs/UI/DungonOwnWeaponItem")?.Instantiate(gunParent).Get<DungonOwnWeaponItemCtrl>() is not { } item)
            return null;
        item.InitData(weapon);
        ownGuns.Add(item);
        return item;
    }

    private void ResetOwnGunBullets()
    {
        foreach (DungonOwnWeaponItemCtrl gun in ownGuns)
            gun.ResetBullets();
    }

    private void Scroll(float by)
    {
        // Presses during the movement are dropped: reckoned from a row under way, the next stop
        // would lie between two weapons.
        if (mIsScroll)
            return;
        UiRect row = gunParent.Rect!;
        // Six weapons let the row go to -280, two widths to the left; with four or fewer it stays
        // at 0.
        float x = Math.Clamp(row.Anchored.X + by, Math.Min(0, (GunsInView - ownGuns.Count) * gunWidth), 0);
        mIsScroll = true;
        Tween.MoveAnchored(gunParent, row.Anchored with { X = x }, ScrollTime).With(Ease.OutQuad).Done(() => mIsScroll = false);
    }
}
