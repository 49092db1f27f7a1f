namespace Windage.Battle.Targets.Breakables;

/// <summary>A monster of combat rooms that is made of something: it flies apart when it dies, into its pieces or into splinters, and pays gold.</summary>
public sealed class BeAttackController : BurstingTarget
{
    private const float Stays = 2;

    /// <summary>Of the splinters, where it has no pieces.</summary>
    public float woodScale { get; set; } = 1;

    /// <summary>A part of it that plays while it dies.</summary>
    public SceneObject? deathFx { get; set; }

    private bool IsMonster => targetObj is { Kind: TargetController.ObstacleType.CSMonster };

    // Nothing else brings down who walks.
    public override void FallDown() { }
    protected override void OnContact(in Contact contact) { }

    public override float death(ShootResult sr, ShootData data)
    {
        if (IsMonster)
        {
            if (targetObj!.hpManger is { } bar && bar)
                bar.OnDie();
            targetObj.EnemyCtrl?.OnDie();
            targetObj.SkillCtrl?.DestroyAll();
            targetObj.blastTipCtrl?.OnExplode();
            PlayGoldFx();
        }
        PlayDeathEffect(0);
        Explode();
        return Stays;
    }

    public void PlayGoldFx() => Utils.PlayEffectWithName("Prefabs/Effect/GoldExplodEffect", Object.Position, 0);

    public void Explode()
    {
        if (!Burst(new Scatter(Axes, defaultExplosionForce) { Push = new Vector3(0, 0, defaultExplosionForce) }) || partsInnerRoot)
            return;
        if (splashSounds.Length > 0)
            SoundManager.Instance.Play(World.Current.Dice.Pick(splashSounds));
        WoodBreakEffectController.WoodBreakEffect(defaultExplosionForce, (targetObj?.ModelCenter ?? Object).Position, woodScale);
    }

    public void PlayDeathEffect(float delay)
    {
        if (!deathFx)
            return;
        Tween.Delay(delay, () => deathFx.Destroy(Utils.PlayParticles(deathFx)), Object);
    }
}
