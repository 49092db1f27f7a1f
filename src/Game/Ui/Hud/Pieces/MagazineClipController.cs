using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Assets;
using Windage.Engine.Ui;

namespace Windage.Ui.Hud.Pieces;

/// <summary>
/// Counts what the level gives, and shows what a shotgun has loaded and what it can still load. The bullets of other weapons stand in the
/// battle's panel.
/// </summary>
public sealed class MagazineClipController : Component, IMagazineDisplay
{
    private const int Unlimited = int.MaxValue;
    private const float Pulse = 1.2f, PulseSeconds = 0.3f;

    private WeaponDefine? curr_Weapon;
    private WeaponType currType;

    [Child] public SceneObject shotGunBullets { get; set; } = null!;
    [Child("shotGunBullets/text_shotGun")] public Label text_shotGun { get; set; } = null!;

    /// <summary>Bullets that the level gives, rewards included.</summary>
    [Hidden] public int toatlBullets { get; private set; }

    /// <summary>Bullets that are not loaded yet.</summary>
    [Hidden] public int remainingBullets { get; private set; }
    [Hidden] public int bulletsInClip { get; private set; }

    private int Capacity => curr_Weapon?.clipCapcity ?? 0;

    public void OnInit(ChallengeDataDefine challenge, WeaponType type, BattlePlayerInfo player)
    {
        currType = type;
        curr_Weapon = DataManager.Instance.csvData.GetWeaponByid(Player.instance.GetWeaponInUse(type));
        toatlBullets = challenge.ConstraintType == (int)Enum_ConstraintType.Time ? Unlimited : player.initedArrowCnt;
        remainingBullets = toatlBullets == Unlimited ? Unlimited : Math.Max(toatlBullets - Capacity, 0);
        if (!type.IsRifle() && !type.IsShotgun())
            Log.Error("can not found this type of weapon");
        Items.Show(shotGunBullets, type.IsShotgun());
        Show(Math.Min(Capacity, toatlBullets));
    }

    public void ShowCurrBullets(int used, int inClip)
    {
        if (toatlBullets != Unlimited)
            remainingBullets = Math.Max(toatlBullets - used - Math.Max(inClip, 0), 0);
        Show(Math.Max(inClip, 0));
    }

    public void OnChangeWeapon(WeaponDefine weapon, BattlePlayerInfo player, bool isReward)
    {
        curr_Weapon = weapon;
        if (!((WeaponType)weapon.weaponType).IsShotgun() || player.bulletsInClip <= Capacity && !isReward)
            return;
        int left = toatlBullets == Unlimited ? Unlimited : toatlBullets - player.curArrow;
        player.bulletsInClip = isReward ? Math.Min(left, Capacity) : Capacity;
        remainingBullets = left == Unlimited ? Unlimited : Math.Max(left - Capacity, 0);
        Show(player.bulletsInClip);
    }

    public int OnRewardBulltes(int count, ShootView view)
    {
        if (toatlBullets != Unlimited)
        {
            toatlBullets += count;
            remainingBullets += count;
        }
        Show(bulletsInClip);
        return toatlBullets;
    }

    public void BulletScaleEffect() =>
        Tween.Scale(text_shotGun.Object, new Vector3(Pulse), PulseSeconds).Repeating(Repeat.PingPong, 2);

    private void Show(int inClip)
    {
        bulletsInClip = inClip;
        if (currType.IsShotgun())
            text_shotGun.Text = remainingBullets == Unlimited ? $"{inClip}" : $"{inClip}/{remainingBullets}";
    }
}
