using Windage.Engine.Rendering;

namespace Windage.Battle.Shooter;

/// <summary>The player in a battle: turns touches into shots.</summary>
public sealed class Shooter : Component
{
    /// <summary>An animal has died: the aim begins anew.</summary>
    public static readonly PerGame<bool> isRestAimCtrl = new(false);

    public Camera eyeCamera { get; set; } = null!;
    public AimController aimCtrl { get; set; } = null!;
    public LocalMoveCamera camTrack { get; set; } = null!;
    [Hidden] public ArmController? armCtrl { get; set; }
    [Hidden] public BaseShootView? baseView { get; set; }
    [Hidden] public BattlePlayerInfo? mCurPlayer { get; set; }

    public void CrosshairLoaded(SceneObject? crosshair) { }
    public void InitCrosshairState() { }
    public void InitScopeCam(int weaponID) { }
    public void OnChangeShotGun() { }
    public void UpdateScopeCam() { }
}
