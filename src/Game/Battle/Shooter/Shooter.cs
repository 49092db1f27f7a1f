using System.Numerics;
using Windage.Engine.Rendering;

namespace Windage.Battle.Shooter;

/// <summary>The player in a battle: turns touches into shots.</summary>
public sealed partial class Shooter : Component
{
    public enum Shoot_Status { Disable, Idle, Drawing, Aiming, Loosing }
    public enum Aiming_Status { None, Aim_Start, Aim_ZoomIn, Aim_End }

    /// <summary>Set when an animal dies: the next draw begins from where the battle began.</summary>
    public static readonly PerGame<bool> isRestAimCtrl = new(false);

    public Camera eyeCamera { get; set; } = null!;

    /// <summary>Draws the weapon over what the eye sees.</summary>
    public Camera gunCamera { get; set; } = null!;
    public AimController aimCtrl { get; set; } = null!;
    public LocalMoveCamera camTrack { get; set; } = null!;
    [Hidden] public ArmController? armCtrl { get; set; }
    [Hidden] public BaseShootView? baseView { get; set; }
    [Hidden] public BattlePlayerInfo? mCurPlayer { get; set; }

    /// <summary>The match is over: nothing is fired any more.</summary>
    [Hidden] public bool isStopShoot { get; set; }

    /// <summary>The player has taken aim at least once.</summary>
    [Hidden] public bool isShootReady { get; set; }

    public event Action<Shoot_Status>? OnStatusChanged;
    public event Action<Aiming_Status>? OnAimStatusChanged;

    /// <summary>A draw begins; told with the place of the touch.</summary>
    [Hidden] public Action<Vector3>? OnTouchStart { get; set; }
    [Hidden] public Action? OnShotgunIdle { get; set; }
    [Hidden] public Action? OnShotgunAim { get; set; }

    /// <summary>Where the shot is on its way: draw, aim, release.</summary>
    [Hidden]
    public Shoot_Status status
    {
        get;
        set
        {
            field = value;
            aimStatus = value == Shoot_Status.Aiming ? Aiming_Status.Aim_Start : Aiming_Status.None;
            OnStatusChanged?.Invoke(value);
        }
    }

    [Hidden]
    public Aiming_Status aimStatus
    {
        get;
        set
        {
            field = value;
            OnAimStatusChanged?.Invoke(value);
        }
    }

    /// <summary>Makes the player ready for a level; the callback hears when the first touch counts.</summary>
    public void SetPlayer(BattleType gameType, BattlePlayerInfo player, FieldManager fieldManager, BaseShootView view, FieldShapeDataDefine? fieldShape, Action? done) { }

    /// <summary>One more thing that is there.</summary>
    public void Set_Load_Status(Shoot_Res_Status bits) { }

    /// <summary>The eye sees as much as the level wants.</summary>
    public void adjustCamera(FieldDataDefine field) { }

    /// <summary>After a shot, a cancelled one, or before a new round.</summary>
    public void PlayerOnReady(bool isCancelShoot, bool isNewRound, bool needFillBullets) { }

    /// <summary>Whether the projectile of the last shot can be used again.</summary>
    public bool getNewOrResetArrow(bool hit, EnvMaterials material, HitObjectType objectType) => true;
    public void resetPreArrow() { }
    public void getNewArrow() { }

    /// <summary>The weapon changes hands, unless it is in use.</summary>
    public void switchHand(Hand hand) { }

    /// <summary>Stops listening to touches; false while it is not ready.</summary>
    public bool ClearAll() => false;

    /// <summary>Gives up the shot that is being aimed.</summary>
    public void UICancelAiming() { }

    /// <summary>Where enemies aim at.</summary>
    public Vector3 GetPlayerTargetPos() => aimCtrl.GetPlayerCenter();

    /// <summary>The best weapon that still has bullets.</summary>
    public int GetTheBestWeapon() => 1;

    public void CrosshairLoaded(SceneObject? crosshair) { }
    public void InitCrosshairState() { }
    public void InitScopeCam(int weaponID) { }
    public void OnChangeShotGun() { }
    public void UpdateScopeCam() { }
}
