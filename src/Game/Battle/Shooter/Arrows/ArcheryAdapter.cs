using System.Collections;

namespace Windage.Battle.Shooter.Arrows;

/// <summary>Guns shoot with what was made for bows: it gives the projectile that lies on the weapon a bullet to show, and tells that bullet how the shot goes.</summary>
public sealed class ArcheryAdapter : PersistentSingleton<ArcheryAdapter>
{
    public const string BULLET_NAME = "Bullet1_3";

    private Routine? loading;

    /// <summary>Of the projectile that lies on the weapon, or has just left it.</summary>
    [Hidden] public BulletController? currBullet { get; private set; }

    protected override void OnCreated()
    {
        EventBus.AddListener<AimController>("BATTLE_ENTER", OnBattleEnter, permanent: true);
        EventBus.AddListener<AimController, Shooter.Shoot_Status, bool>("BATTLE_RESET", OnBattleReset, permanent: true);
        EventBus.AddListener<ShootData>("SHOOT_GO", OnShootGo, permanent: true);
        EventBus.AddListener<float>("SHOOT_MISS", OnShootMiss, permanent: true);
        EventBus.AddListener<float, bool>("SHOOT_DONE", OnShootDone, permanent: true);
        EventBus.AddListener("REUSE_BULLET", OnBulletReuse, permanent: true);
    }

    private void OnBattleEnter(AimController aim)
    {
        // The last battle's would hold all of it.
        currBullet = null;
        OnBattleReset(aim, Shooter.Shoot_Status.Disable, false);
    }

    private void OnBattleReset(AimController aim, Shooter.Shoot_Status previous, bool isCancelShoot)
    {
        loading?.Stop();
        loading = StartRoutine(LoadBullet(aim.m_aimTrans));
    }

    private void OnShootGo(ShootData shot)
    {
        if (currBullet)
            currBullet.OnFire(shot);
    }

    private void OnShootMiss(float depth)
    {
        if (currBullet)
            currBullet.OnMiss();
    }

    private void OnShootDone(float depth, bool isCloseUp)
    {
        if (currBullet)
            currBullet.OnDone();
    }

    private void OnBulletReuse()
    {
        if (currBullet)
            currBullet.OnReuse();
    }

    /// <summary>The weapon, and what lies on it, may come later than the battle.</summary>
    private IEnumerator LoadBullet(SceneObject aim)
    {
        AssetLoad<Template> load = Resources.LoadAsync<Template>($"Prefabs/{BULLET_NAME}");
        yield return load;
        Bow? weapon = null;
        while (aim && (weapon ??= aim.GetInChildren<Bow>(inactive: true))?.arrowObj is null)
            yield return null;
        if (!aim || weapon?.arrowObj is not { } arrow)
            yield break;
        if (!arrow.bullet && load.Asset is { } template)
        {
            arrow.bullet = template.Instantiate(arrow.root).Require<BulletController>();
            arrow.bullet.Object.Name = "Bullet";
            arrow.bullet.Object.Active = false;
        }
        currBullet = arrow.bullet;
    }
}
