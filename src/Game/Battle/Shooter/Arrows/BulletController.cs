using System.Globalization;

namespace Windage.Battle.Shooter.Arrows;

/// <summary>The bullet that is seen to fly, with its trail. Some weapons have trails and hits of their own, named after their ids.</summary>
public sealed class BulletController : Component
{
    private const float SeenAfter = 0.01f;

    private ShootData? currShootData;

    [Child(Optional = true)] public SceneObject? commonFlyingEffect { get; set; }
    [Child(Optional = true)] public SceneObject? commonConeEffect { get; set; }
    [Child(Optional = true)] public SceneObject? specTailingEffects { get; set; }
    [Child(Optional = true)] public SceneObject? specHitEffects { get; set; }

    protected override void OnCreated() => HideTrails();

    public void OnFire(ShootData data)
    {
        currShootData = data;
        if (!data.weaponType.IsRifle())
            return;
        if (data.IsSeenToFly)
        {
            SceneObject? own = Special(specTailingEffects, data.weaponId);
            Show(own, true);
            Show(commonFlyingEffect, own is null);
            Show(commonConeEffect, own is null);
        }
        // Not before it has left the muzzle.
        Game.DelayedCall(() =>
        {
            if (this && currShootData == data)
                Object.Active = true;
        }, SeenAfter);
    }

    /// <summary>It has struck something.</summary>
    public void OnDone()
    {
        HideTrails();
        OnMiss();
    }

    /// <summary>It has come down; only hits leave a trail.</summary>
    public void OnMiss()
    {
        Object.Active = false;
        if (currShootData is { } shot)
            ShowSpecHitEffect(shot);
        currShootData = null;
    }

    /// <summary>It lies on the weapon again.</summary>
    public void OnReuse()
    {
        currShootData = null;
        HideTrails();
        Object.Active = false;
    }

    private void HideTrails()
    {
        Show(commonFlyingEffect, false);
        Show(commonConeEffect, false);
        for (int i = 0; specTailingEffects && i < specTailingEffects.ChildCount; i++)
            specTailingEffects.Child(i).Active = false;
    }

    private void ShowSpecHitEffect(ShootData data)
    {
        if (Special(specHitEffects, data.weaponId) is not { } burst)
            return;
        SceneObject shown = burst.Instantiate();
        shown.Position = data.fireDestPos;
        shown.Active = true;
    }

    private static SceneObject? Special(SceneObject? among, int weaponId) => among ? among.Find(weaponId.ToString(CultureInfo.InvariantCulture)) : null;

    private static void Show(SceneObject? effect, bool on)
    {
        if (effect)
            effect.Active = on;
    }
}
