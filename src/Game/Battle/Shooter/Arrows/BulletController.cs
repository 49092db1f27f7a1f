using System.Globalization;

namespace Windage.Battle.Shooter.Arrows;

/// <summary>The bullet that is seen to fly, with its trail. Some weapons have trails and hits of their own, named after their ids.</summary>
public sealed class BulletController : Component
{
    private const float SeenAfter = 0.01f;

    private SceneObject? own;

    [Child(Optional = true)] public SceneObject? commonFlyingEffect { get; set; }
    [Child(Optional = true)] public SceneObject? commonConeEffect { get; set; }
    [Child(Optional = true)] public SceneObject? specTailingEffects { get; set; }
    [Child(Optional = true)] public SceneObject? specHitEffects { get; set; }

    protected override void OnCreated()
    {
        Show(commonFlyingEffect, false);
        Show(commonConeEffect, false);
    }

    public void OnFire(ShootData data)
    {
        Object.Active = false;
        if (!data.weaponType.IsRifle())
            return;
        float farShot = GlobalDataSource.Instance.gameType == GameType.Animal ? 50 : 1;
        bool trails = data.getHited && System.Numerics.Vector3.Distance(data.firePos, data.fireDestPos) >= farShot;
        own = trails ? Special(specTailingEffects, data.weaponId) : null;
        Show(own, true);
        Show(commonFlyingEffect, trails && own is null);
        Show(commonConeEffect, trails && own is null);
        // Not before it has left the muzzle.
        Game.DelayedCall(() =>
        {
            if (this)
                Object.Active = true;
        }, SeenAfter);
    }

    /// <summary>It has struck something.</summary>
    public void OnDone(ShootData data)
    {
        Show(own, false);
        Show(commonFlyingEffect, false);
        Show(commonConeEffect, false);
        Vanish(data);
    }

    /// <summary>It has come down; only hits leave a trail.</summary>
    public void OnMiss(ShootData data) => Vanish(data);

    private void Vanish(ShootData data)
    {
        Object.Active = false;
        ShowSpecHitEffect(data);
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
