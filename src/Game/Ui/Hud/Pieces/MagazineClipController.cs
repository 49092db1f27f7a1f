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
    private const string UpdateBullets = "ON_UPDATE_BULLET_COUNT", RefreshBullets = "REFRESH_BULLET_COUNT";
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

    private BattlePlayerInfo? curPlayer;

    private int Capacity => curr_Weapon?.clipCapcity ?? 0;
    private static bool IsDungon => BattleLinks.Instance.IsDungon();

    protected override void OnCreated()
    {
        EventBus.MarkAsPermanent(UpdateBullets);
        EventBus.MarkAsPermanent(RefreshBullets);
        EventBus.AddListener<bool>(UpdateBullets, OnEnableUpdateBullets);
        EventBus.AddListener(RefreshBullets, RefreshBulletsCount);
    }

    protected override void OnDestroyed()
    {
        EventBus.RemoveListener<bool>(UpdateBullets, OnEnableUpdateBullets);
        EventBus.RemoveListener(RefreshBullets, RefreshBulletsCount);
    }

    public void OnInit(ChallengeDataDefine challenge, WeaponType type, BattlePlayerInfo player)
    {
        (currType, curPlayer) = (type, player);
        curr_Weapon = DataManager.Instance.csvData.GetWeaponByid(IsDungon ? Player.instance.GetDungonUsedWeapon(type) : Player.instance.GetWeaponInUse(type));
        toatlBullets = challenge.ConstraintType == (int)Enum_ConstraintType.Time ? Unlimited : player.initedArrowCnt;
        if (!type.IsRifle() && !type.IsShotgun())
            Log.Error("can not found this type of weapon");
        Items.Show(shotGunBullets, type.IsShotgun());
        int left = Left(0), inClip = Math.Min(Capacity, left);
        if (IsDungon && type.IsShotgun())
            player.bulletsInClip = inClip;
        Show(inClip, left);
    }

    public void ShowCurrBullets(int used, int inClip) => Show(Math.Max(inClip, 0), Left(used));

    public void OnChangeWeapon(WeaponDefine weapon, BattlePlayerInfo player, bool isReward)
    {
        curr_Weapon = weapon;
        if (IsDungon)
            UIBaseController.Instance?.SendControllerMessage(UIMessageContent.UpdateBattleButtle);
        if (!((WeaponType)weapon.weaponType).IsShotgun() || player.bulletsInClip <= Capacity && !isReward && !IsDungon)
            return;
        int left = Left(player.curArrow);
        player.bulletsInClip = isReward || IsDungon ? Math.Min(left, Capacity) : Capacity;
        Show(player.bulletsInClip, left);
    }

    public int OnRewardBulltes(int count, ShootView view)
    {
        if (toatlBullets != Unlimited)
            toatlBullets += count;
        Show(bulletsInClip, Left(view.mMediator.CurPlayer.curArrow));
        return toatlBullets;
    }

    /// <summary>The list of weapons is open, or has been closed.</summary>
    private void OnEnableUpdateBullets(bool enableUpdate)
    {
        if (enableUpdate)
            RefreshBulletsCount();
    }

    private void RefreshBulletsCount()
    {
        if (IsDungon && curPlayer is { } player)
            Show(player.bulletsInClip, Left(player.curArrow));
    }

    /// <summary>Loaded or not. A dungeon keeps count for each weapon.</summary>
    private int Left(int used) => IsDungon ? BattleDataSource.DungeonStock(curr_Weapon?.id ?? 0) : toatlBullets == Unlimited ? Unlimited : toatlBullets - used;

    public void BulletScaleEffect() =>
        Tween.Scale(text_shotGun.Object, new Vector3(Pulse), PulseSeconds).Repeating(Repeat.PingPong, 2);

    private void Show(int inClip, int left)
    {
        bulletsInClip = inClip;
        remainingBullets = left == Unlimited ? Unlimited : Math.Max(left - inClip, 0);
        if (currType.IsShotgun())
            text_shotGun.Text = remainingBullets == Unlimited ? $"{inClip}" : $"{inClip}/{remainingBullets}";
    }
}
