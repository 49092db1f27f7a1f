namespace Windage.Battle.Flow;

/// <summary>What of a battle is seen and heard: what its shooter, its field and its targets know of it.</summary>
public abstract class BaseShootView : Component
{
    /// <summary>Where the shooter stands; set before the level loads.</summary>
    [Hidden] public SceneObject mTransShooter { get; set; } = null!;
    [Hidden] public ChallengeDataDefine? proChallengData { get; protected set; }
    [Hidden] public ShootMediator mMediator { get; private set; } = null!;
    [Hidden] public FieldManager? fieldMgr { get; protected set; }
    [Hidden] public TargetManager? targetMgr { get; protected set; }
    [Hidden] public Shooter.Shooter? shooter { get; protected set; }

    /// <summary>All targets stand below it.</summary>
    [Hidden] public SceneObject? transTarget { get; protected set; }

    /// <summary>The kind of weapon that the level asks for.</summary>
    [Hidden] public WeaponType weaponType { get; protected set; }

    /// <summary>Shows where the grenade in the player's hand will land.</summary>
    [Hidden] public GrenadeAttackRangeCtrl? grenadeEffectCtrl { get; private set; }

    /// <summary>A new wave waits to start.</summary>
    [Hidden] public bool readyForRoundStart { get; set; }

    /// <summary>What keeps the level from being played; none once it stands.</summary>
    [Hidden] public string? problem { get; set; } = "nobody runs the battle";

    /// <summary>Called when a shot has been followed to its end.</summary>
    protected Action? trackCameraEvent { get; private set; }

    public void RegPlugin(ShootMediator mediator, Action shotFinished) => (mMediator, trackCameraEvent) = (mediator, shotFinished);

    /// <summary>The shooter has a grenade in hand.</summary>
    public void MarkGrenades(Shooter.Shooter shooter) =>
        grenadeEffectCtrl = ResLoaderMgr.Instance.Load("Prefabs/UI/GrenadeAttackRange")?.Instantiate(shooter.Object).Get<GrenadeAttackRangeCtrl>();

    /// <summary>Brings the level in. Says what is missing, or none when it can be played.</summary>
    public virtual string? StartLoad(Action done, ChallengeDataDefine challenge, FieldDataDefine field, FieldShapeDataDefine shape) => null;

    /// <summary>Shows the round's targets.</summary>
    public virtual void RoundStart() { }

    /// <summary>Makes the shooter ready for his next shot.</summary>
    public virtual void NewRoundStart() { }
    public virtual void OnPause(bool isPause) { }

    protected override void OnDestroyed() => fieldMgr?.Destroy();
}
