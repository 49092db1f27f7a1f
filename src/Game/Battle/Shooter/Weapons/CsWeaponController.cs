/*
 * Builds a practice gun from part templates hung at named nodes, and plays what is seen of a shot.
 * AttachToGun fills the nodes, and DisplayGunMagzine chooses among what hangs at one.
 * LoadMuzzleEffect has to come before Fire if flashes are to show, since Fire passes over effects
 * that are null. Fire switches the effects on and MuzzleEffectHide switches them off.
 */
namespace Windage.Battle.Shooter.Weapons;

/// <summary>A gun for practice that is put together from parts, and fired without hands or a battle.</summary>
public sealed class CsWeaponController : Component
{
    /// <summary>
    /// Keyed by attachment point, not by part, so a point has at most one part recorded here.
    /// </summary>
    private readonly Dictionary<string, SceneObject> mPartsOfGunDict = [];

    /// <summary>Parts are attached at its nodes, by their names.</summary>
    public SceneObject partsOfGunAttach { get; set; } = null!;
    public SceneObject? gunShellOuter { get; set; }
    public SceneObject? muzzleEffectPos { get; set; }
    [Names<Template>] public string gunShellObj { get; set; } = "";
    public Template? muzzleEffectTemplate { get; set; }
    public Template? muzzleBulletEffectTemplate { get; set; }

    [Hidden] public SceneObject? muzzleEffect { get; private set; }
    [Hidden] public SceneObject? muzzleBulletEffect { get; private set; }

    /// <summary>
    /// Made at the first shot that can load it, then kept inactive and handed to GunShellController
    /// at each shot.
    /// </summary>
    private SceneObject? shell;

    /// <summary>In place of what was there.</summary>
    public void AttachToGun(string part, string point)
    {
        if (part.Length == 0 || point.Length == 0)
            return;
        // The old part goes before the new one is looked up, so an unknown part name leaves the
        // point empty.
        if (mPartsOfGunDict.Remove(point, out SceneObject? before))
            SceneUtils.SafeDestroy(before);
        if (Resources.Find<Template>($"Prefabs/PartsOfGun/{part}") is not { } template)
        {
            Log.Error($"there is no part '{part}' for guns");
            return;
        }
        if (SceneUtils.FindChild(partsOfGunAttach, point) is { } place)
            mPartsOfGunDict[point] = template.Instantiate(place);
    }

    /// <summary>Of the parts that a point has, this one is seen.</summary>
    public void DisplayGunMagzine(string part, string point)
    {
        // If no child bears the part's name, all of the point's children end up hidden.
        if (part.Length == 0 || point.Length == 0 || SceneUtils.FindChild(partsOfGunAttach, point) is not { } place)
            return;
        foreach (SceneObject other in place.Children)
            other.Active = other.Name == part;
    }

    public void LoadMuzzleEffect(int weaponID)
    {
        muzzleEffect = ArmController.Share(StaticObjectManager.muzzleEffectDic, muzzleEffectTemplate, weaponID);
        muzzleBulletEffect = ArmController.Share(StaticObjectManager.muzzleBulletEffectDic, muzzleBulletEffectTemplate, weaponID);
    }

    public void PlayMuzzleEffect()
    {
        if (muzzleEffect)
            Utils.PlayParticles(muzzleEffect);
    }

    public void Fire(ShootData shot)
    {
        if (muzzleEffectPos)
        {
            Show(muzzleEffect);
            Show(muzzleBulletEffect);
            // Turned only after Show has moved it, because the direction to the target depends on
            // where it stands.
            if (muzzleEffect)
                muzzleEffect.LookAt(shot.fireDirectDestPos);
            PlayMuzzleEffect();
        }
        // Outside the muzzle check: a gun without a muzzle position still throws its shell.
        if (!shell && gunShellObj.Length > 0 && Resources.Load<Template>(gunShellObj) is { } template)
        {
            shell = template.Instantiate(Object);
            shell.Active = false;
        }
        GunShellController.SpawnFromWeapon(gunShellOuter, shell, scattered: false);

        void Show(SceneObject? effect)
        {
            if (effect)
                (effect.Position, effect.Active) = (muzzleEffectPos!.Position, true);
        }
    }

    public void MuzzleEffectHide()
    {
        foreach (SceneObject? effect in (SceneObject?[])[muzzleEffect, muzzleBulletEffect])
            if (effect)
                effect.Active = false;
    }
}
