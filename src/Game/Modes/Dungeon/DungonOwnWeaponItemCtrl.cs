using Windage.Ui.Hud;

namespace Windage.Modes.Dungeon;

/// <summary>A weapon of the dungeon with its bullets. An empty one is filled for an advert.</summary>
[Requires(typeof(RewardedAdButton))]
public sealed class DungonOwnWeaponItemCtrl : Component
{
    private const float Slower = 0.005f;

    private int bullets;

    [Child("Ad")] public SceneObject adSprite { get; set; } = null!;
    [Child("Bullet")] public Image bulletIcon { get; set; } = null!;
    [Child("Icon")] public Image weaponIcon { get; set; } = null!;
    [Child("Grade/Text")] public Label weaponLevel { get; set; } = null!;
    [Child("Name")] public Label weaponName { get; set; } = null!;
    [Child("Count")] public Label bulletCount { get; set; } = null!;
    public Sprite? bulletSniper { get; set; }
    public Sprite? bulletShootgun { get; set; }
    [Hidden] public int mWeaponID { get; private set; }

    public void InitData(int weaponID)
    {
        mWeaponID = weaponID;
        if (DataManager.Instance.csvData.GetWeaponByid(weaponID) is not { } weapon)
            return;
        (weaponLevel.Text, weaponName.Text) = ($"{(WeaponGrade)weapon.grade}", weapon.name);
        weaponIcon.Sprite = GlobalDataSource.GetUnlockWeaponImg(weaponID);
        bulletIcon.Sprite = ((WeaponType)weapon.weaponType).IsShotgun() ? bulletShootgun : bulletSniper;
        Show(BattleDataSource.DungeonStock(weaponID));
        Require<RewardedAdButton>().Answered += watched =>
        {
            if (watched)
                OnAdPlayComplete();
        };
    }

    private void OnAdPlayComplete()
    {
        Player.instance.SetDungonBullet(mWeaponID, 0);
        ResetBullets();
        BattleLinks.Instance.Reports.LogAdForBullets();
    }

    /// <summary>Full again, one bullet after the other.</summary>
    public void ResetBullets()
    {
        Require<Button>().Enabled = adSprite.Active = false;
        HandleNumericalGrowth(Slower, Slower);
    }

    /// <summary>Each one takes a little longer than the one before.</summary>
    private void HandleNumericalGrowth(float wait, float longer)
    {
        if (bullets < DungonManager.DungonBulletPerGun)
            Tween.Delay(wait, () =>
            {
                Show(bullets + 1);
                HandleNumericalGrowth(wait + longer + Slower, longer + Slower);
            }, Object);
    }

    private void Show(int left)
    {
        bullets = left;
        bulletCount.Text = left > 0 ? $"{left}" : "[red]0[/]";
        Require<Button>().Enabled = adSprite.Active = left == 0;
    }
}
