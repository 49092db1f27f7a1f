/*
 * Holds the place, size and turn of a weapon's crosshair as settable values, in two sets that
 * start out alike, and builds a weapon's prefab path from its id.
 */
using System.Numerics;
using Windage.Engine.Animation;

namespace Windage.Battle.Shooter;

/// <summary>A weapon in the player's hands.</summary>
public sealed class ArmController : Component
{
    public string crosshairName { get; set; } = "";
    public Vector3 crosshairPosition80 { get; set; } = new(0, -0.1f, 0);
    public Vector3 crosshairScale80 { get; set; } = new(0.5f);
    public Vector3 crosshairPosition50 { get; set; } = new(0, -0.1f, 0);
    public Vector3 crosshairScale50 { get; set; } = new(0.5f);
    public Vector3 crosshairRotation { get; set; } = new(0, 180, 0);
    [Hidden] public Shooter? mShooter { get; set; }

    /// <summary>
    /// An id for which no weapon is found gives the bare "Prefabs/", not null, so a null check on
    /// the result can't catch it.
    /// </summary>
    public static string GetWeaponSrc(int weaponID) => $"Prefabs/{DataManager.Instance.csvData.GetWeaponByid(weaponID)?.srcName}";

    public void LoadMuzzleEffect(int weaponID) { }
    public void SetArmAnimator(Animator? animator, int weaponID, SceneObject? rightHand) { }
    public void InitWeaponParts(int weaponID) { }
    public void AutoAim() { }
}
