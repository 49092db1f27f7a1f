namespace Windage.Battle.Shooter.Weapons;

/// <summary>A weapon in the player's hands: how it is tuned, the parts that upgrades add, its muzzle, and the way from the shooter's steps to its animator.</summary>
public sealed class ArmController : Component
{
    /// <summary>What stands for it in the table of parts.</summary>
    private const int ScopePart = 1, MuzzlePart = 3;

    /// <summary>Field of view without a scope, for which the zoom range counts.</summary>
    private const float NakedFov = 50;
    private const float LeastZoom = 2;

    [Hidden] public FPSShooterWeapon? shooterWeapon { get; private set; }

    /// <summary>None takes the usual one; shotguns and machine guns have their own.</summary>
    [Names<Template>("Prefabs/Crosshairs/{0}")] public string crosshairName { get; set; } = "";
    public Vector3 crosshairPosition80 { get; set; } = new(0, -0.1f, 0);
    public Vector3 crosshairScale80 { get; set; } = new(0.5f);
    public Vector3 crosshairPosition50 { get; set; } = new(0, -0.1f, 0);
    public Vector3 crosshairScale50 { get; set; } = new(0.5f);
    public Vector3 crosshairRotation { get; set; } = new(0, 180, 0);

    /// <summary>The player looks through it once it is at the eye.</summary>
    public bool hasScope { get; set; }

    /// <summary>An upgrade has brought another one, with finer lines.</summary>
    [Hidden] public bool hasBetterScope { get; private set; }

    /// <summary>There is no glass: the view only draws nearer, and the weapon stays before it.</summary>
    public bool isOpenSight { get; set; }
    public float eyeCamFOV { get; set; } = 34;
    public float eyeCamPosZ { get; set; } = 0.85f;

    /// <summary>The field of view with which the scope comes up, and the one that it narrows to on a target.</summary>
    public float scopeFOVMin { get; set; } = 15;
    [Hidden] public float scopeFOVMax { get; private set; } = 15;
    public Vector2 rotateSpeedRatio { get; set; } = new(0.004f);
    public float bulletSpeed { get; set; } = 1000;

    /// <summary>A burst: its bullets, the seconds between them, and those after it.</summary>
    public int bulletsInOneShoot { get; set; } = 3;
    public float oneBulletShootDelay { get; set; } = 0.15f;
    public float shootingDelay { get; set; } = 0.5f;

    /// <summary>How fast the crosshair follows the draw.</summary>
    public float shootingPreparationSpeed { get; set; } = 1.5f;

    /// <summary>Seconds from the touch until the scope comes up, until it is at the eye, and that the zoom takes.</summary>
    public float ZoomInCallDelay { get; set; } = 0.75f;
    public float shootingFocusDelay { get; set; } = 0.1f;
    public float shootingFocusDuration { get; set; } = 0.4f;

    [Child("Gun/sight/eyepiece", Optional = true)] public Eyepiece? eyepiece { get; set; }

    /// <summary>Where pistol shots begin.</summary>
    public SceneObject? fireStartPos { get; set; }
    public SceneObject? gunShellOuter { get; set; }

    /// <summary>Copied for each shot; without one, it is the shell of the weapon's row.</summary>
    public SceneObject? gunShellObj { get; set; }
    [Names<Engine.Audio.AudioClip>] public string emissionSound { get; set; } = "";

    public SceneObject? muzzleEffectPos { get; set; }

    /// <summary>Added to the muzzle, in the world's axes; a longer muzzle brings its own.</summary>
    public Vector3 muzzleOffsetPos { get; set; }
    public Template? muzzleEffectTemplate { get; set; }
    public Template? muzzleBulletEffectTemplate { get; set; }
    [Hidden] public SceneObject? muzzleEffect { get; private set; }
    [Hidden] public SceneObject? muzzleBulletEffect { get; private set; }
    [Hidden] public Shooter? mShooter { get; set; }
    public bool isAiming => shooterWeapon is { aniState: FPSShooterWeapon.State.Aim };
    public bool isFiring => shooterWeapon is { aniState: FPSShooterWeapon.State.Fire };

    /// <summary>Gives way to a better one.</summary>
    public SceneObject? oldScope { get; set; }

    private readonly List<WeaponPartEntity> parts = [];

    public static string GetWeaponSrc(int weaponID) => $"Prefabs/{DataManager.Instance.csvData.GetWeaponByid(weaponID)?.srcName}";

    protected override void OnCreated()
    {
        shooterWeapon = Get<FPSShooterWeapon>();
        float zoom = CacheDataClass.GetScopeFOVMax() * (1 + Player.instance.TalentBonus(Talent.Scope));
        if (zoom <= 0)
        {
            Log.Warn($"'{Object.Name}': its row gives no zoom range");
            zoom = LeastZoom;
        }
        scopeFOVMax = Utils.GetNewFovBy(NakedFov, zoom / 2);
        // From now on these hold in place of the table's.
        GamePredata presets = GamePredata.Instance;
        (presets.EyeCamReadyFOV, presets.EyeCamReadyPosZ) = (eyeCamFOV, eyeCamPosZ);
        (presets.ScopeFOVMin, presets.ScopeFOVMax) = (scopeFOVMin, scopeFOVMax);
        (presets.HumanRotRatio, presets.BulletFlyRatio) = (rotateSpeedRatio, BattleLinks.Instance.fastShooting ? 1000 : bulletSpeed);
        (presets.ShootingPreparationSpeed, presets.ShootingFocusDelay, presets.ShootingFocusDuration) = (shootingPreparationSpeed, shootingFocusDelay, shootingFocusDuration);
        Object.GetAllInChildren(parts, inactive: true);
        foreach (WeaponPartEntity part in parts)
            part.Object.Active = false;
    }

    /// <param name="bulletPoint">Where the right hand holds what it loads.</param>
    public void SetArmAnimator(Animator? animator, int weaponID, SceneObject? bulletPoint)
    {
        if (shooterWeapon is null)
            return;
        shooterWeapon.rightHandlePoint_bullet = bulletPoint;
        shooterWeapon.UpdateAnimator(animator, weaponID);
        if (gunShellObj || DataManager.Instance.csvData.GetWeaponByid(weaponID)?.ShellName is not { Length: > 0 } shell)
            return;
        gunShellObj = Resources.Load<Template>($"Prefabs/{shell}")?.Instantiate(Object);
        if (!gunShellObj)
            return;
        gunShellObj.Active = false;
        // The first one that is thrown out is at hand.
        ObjectPools.Destroy(ObjectPools.GetObject(gunShellObj));
    }

    /// <summary>Shows the parts that the player's upgrades have reached.</summary>
    public void InitWeaponParts(int weaponID)
    {
        int reached = Player.instance.GetWeaponAttributeSumLevel(weaponID);
        foreach (WeaponPartDefine row in DataManager.Instance.csvData.WeaponPart)
        {
            if (row.weaponID != weaponID || row.equipLevel > reached || parts.Find(p => p.partType == row.partType) is not { } part)
                continue;
            part.Object.Active = true;
            if (row.partType == MuzzlePart && row.muzzlePos is [var x, var y, var z])
                muzzleOffsetPos = new Vector3(x, y, z);
            hasBetterScope |= row.partType == ScopePart;
            if (row.partType == ScopePart && oldScope)
                oldScope.Active = false;
        }
    }

    /// <summary>Weapons with the same muzzle share its effects.</summary>
    public void LoadMuzzleEffect(int weaponID)
    {
        muzzleEffect = Share(StaticObjectManager.muzzleEffectDic, muzzleEffectTemplate, weaponID);
        muzzleBulletEffect = Share(StaticObjectManager.muzzleBulletEffectDic, muzzleBulletEffectTemplate, weaponID);
    }

    internal static SceneObject? Share(Dictionary<int, SceneObject> known, Template? template, int weaponID)
    {
        if (template is null)
            return null;
        if (known.TryGetValue(weaponID, out SceneObject? own) && own)
            return own;
        string name = $"{template.Name}(Clone)";
        foreach (SceneObject other in known.Values)
            if (other && other.Name == name)
                return known[weaponID] = other;
        SceneObject made = template.Instantiate();
        made.Active = false;
        return known[weaponID] = made;
    }

    /// <summary>The draw has begun: up to the eye.</summary>
    public void OnShootingPrepared()
    {
        if (muzzleBulletEffect)
            muzzleBulletEffect.Active = false;
        SetState(FPSShooterWeapon.State.Aim);
    }

    public void AutoAim() => SetState(FPSShooterWeapon.State.Aim);

    public void OnShootGo(ShootData data)
    {
        if (muzzleEffectPos)
        {
            Vector3 at = muzzleEffectPos.Position + muzzleOffsetPos;
            Play(muzzleEffect, at, data.fireDirectDestPos);
            Play(muzzleBulletEffect, at, data.weaponType.IsShotgun() ? data.fireDirectDestPos : null);
        }
        SetState(FPSShooterWeapon.State.Fire);
    }

    /// <summary>One of many shots: the weapon stays up, and throws out what it has emptied.</summary>
    public void OnBurst(ShootData data)
    {
        if (muzzleEffectPos)
            Play(muzzleEffect, muzzleEffectPos.Position + muzzleOffsetPos, data.fireDirectDestPos);
        shooterWeapon?.Burst();
    }

    /// <summary>Thrown, not shot.</summary>
    public void GrenadeShootGo() => SetState(FPSShooterWeapon.State.Fire);

    public void OnIdle() => SetState(FPSShooterWeapon.State.Relax);
    public void OnRelax() => SetState(FPSShooterWeapon.State.Relax);

    /// <summary>The shot has been seen to its end, or was given up.</summary>
    public void OnBattleReset(AimController aim, Shooter.Shoot_Status previous, bool isCancelShoot)
    {
        shooterWeapon?.FireEnd();
        if (mShooter?.mCurPlayer?.weaponType != WeaponType.Machinegun)
            EventBus.Broadcast("BATTLE_RESET", aim, previous, isCancelShoot);
    }

    public void SpawnBullet() => GunShellController.SpawnFromWeapon(gunShellOuter, gunShellObj, scattered: true);

    private void SetState(FPSShooterWeapon.State state)
    {
        if (shooterWeapon is not null)
            shooterWeapon.aniState = state;
    }

    private static void Play(SceneObject? effect, Vector3 at, Vector3? towards)
    {
        if (!effect)
            return;
        effect.Position = at;
        if (towards is { } goal)
            effect.LookAt(goal);
        effect.Active = true;
        Utils.PlayParticles(effect);
    }
}
