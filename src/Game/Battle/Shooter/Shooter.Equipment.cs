using System.Collections;

namespace Windage.Battle.Shooter;

// What the player needs before a touch counts, and how he gets ready for the next shot.
public sealed partial class Shooter
{
    private const float RewardDelay = 2, CountDownDelay = 3;
    private const int FirstRifle = 1, FirstShotgun = 23, EnoughBullets = 3;

    private readonly ArrowEffectManager arrowFxMgr = new();
    private Shoot_Res_Status loadStatus;
    private ArrowManager? arrowManager;
    private SceneObject? Go_Arm, Go_Bow, Go_Crosshair, m_transBowPos, m_transScopePos;
    private Bow? bowCtrl;
    private ArrowObject? arrow;
    private CrosshairObject? crosshairCtrl;
    private CrosshairsMonitor? crossHairMonitor;

    /// <summary>The one for which he has taken the weapon down.</summary>
    private NormalBehavior? striker;

    /// <summary>Where the crosshair hangs.</summary>
    public SceneObject m_transCrosshairPos { get; set; } = null!;

    /// <summary>All is there: touches count.</summary>
    public bool VisionOk => loadStatus == Shoot_Res_Status.All_Done;

    private void LoadArm()
    {
        if (StaticObjectManager.activeReused(EquipType.Arm) && StaticObjectManager.goArm is { } kept)
            ArmLoaded(Hang(kept, aimCtrl.Object));
        else
            Equip("Arm", EquipType.Arm, aimCtrl.Object, ArmLoaded);
    }

    private void LoadBow()
    {
        if (StaticObjectManager.activeReused(EquipType.Bow) && StaticObjectManager.goBow is { } kept)
            BowLoaded(kept);
        else
            Equip("Bow", EquipType.Bow, m_transBowPos, BowLoaded);
    }

    private static void Equip(string name, EquipType type, SceneObject? parent, Action<SceneObject> done)
    {
        EquipTemplateLoader loader = new();
        loader.init(name, DetectHardware.Instance, type);
        loader.LoadAsync(parent, done, () => StaticObjectManager.GiveUp($"there is no {type} '{name}'"));
    }

    private void LoadCrosshair() => CrosshairLoaded(StaticObjectManager.goCrossHair);

    private void LoadArrow(int count)
    {
        arrowManager = ArrowManager.getInstance(count);
        getNewArrow();
    }

    private void ArmLoaded(SceneObject model)
    {
        Go_Arm = model;
        m_transBowPos = model.FindDeep("weapon_mount");
        Mount(Go_Bow);
        Set_Load_Status(Shoot_Res_Status.Arm_Loaded);
    }

    private void BowLoaded(SceneObject model)
    {
        Go_Bow = model;
        bowCtrl = model.Require<Bow>();
        Mount(model);
        Nock();
        Set_Load_Status(Shoot_Res_Status.Bow_Loaded);
    }

    public void CrosshairLoaded(SceneObject? crosshair)
    {
        if (!crosshair)
            return;
        Go_Crosshair = Hang(crosshair, m_transCrosshairPos);
        StaticObjectManager.UpdateCrosshairPos(crosshair);
        (crosshairCtrl, crossHairMonitor) = (crosshair.Get<CrosshairObject>(), crosshair.GetInChildren<CrosshairsMonitor>(inactive: true));
        if (crosshairCtrl)
            crosshairCtrl.ShowIn(eyeCamera);
        InitCrosshairState();
        m_transScopePos = crosshair.FindDeep("cross_center");
        Set_Load_Status(Shoot_Res_Status.Crosshair_Loaded);
    }

    public void InitCrosshairState() => PlayBowAnimation(Weapon == WeaponType.Machinegun ? Bow_Anim.stand : Bow_Anim.idle);

    private void ArrowLoaded(ArrowObject loaded)
    {
        arrow = loaded;
        Nock();
        if (loaded.shadow && ArrowObject.IsRealArrow(mCurPlayer?.weapon?.id ?? 0))
            loaded.shadow.trackMoving();
        arrowFxMgr.preLoadWhenArrowOK();
        Set_Load_Status(Shoot_Res_Status.Arrow_Loaded);
    }

    private void Mount(SceneObject? bow)
    {
        if (!bow || !m_transBowPos)
            return;
        Hang(bow, m_transBowPos).SetLocalPose(Vector3.Zero, Angles.FromEuler(0, -90, -90));
    }

    private void Nock()
    {
        if (arrow && bowCtrl)
            bowCtrl.arrowObj = arrow;
    }

    private static SceneObject Hang(SceneObject thing, SceneObject? parent)
    {
        SceneUtils.AddChild(thing, parent);
        return thing;
    }

    /// <summary>One more thing that is there. The end of the opening show makes the player ready.</summary>
    public void Set_Load_Status(Shoot_Res_Status bits)
    {
        loadStatus |= bits;
        if (loadStatus.HasFlag(Shoot_Res_Status.Arm_Loaded | Shoot_Res_Status.Bow_Loaded))
            PlayBowAnimation(Bow_Anim.idle);
        if (VisionOk)
        {
            (aimCtrl.eye, aimCtrl.scope, aimCtrl.targetMgr) = (eyeCamera.Object, m_transScopePos ?? m_transCrosshairPos, targetMgr);
            DragProcessor.IsWatchMode = mCurPlayer?.mode == GameMode.Watch;
        }
        if (bits == Shoot_Res_Status.AttendAnim)
            OnReady();
    }

    public void Clear_Load_Status(Shoot_Res_Status bits) => loadStatus &= ~bits;

    private void OnReady()
    {
        if (Panel?.GuideShot(OnShootReady) != true)
            OnShootReady();
        if (UIManager.openTargetFlash(mCurPlayer?.choosenFieldID ?? 0))
            targetMgr?.PlayFlashAni();
    }

    private void JumpFieldAttendAnim(Shoot_Res_Status bits)
    {
        eyeCamera.FieldOfView = original_Fov;
        Set_Load_Status(bits);
    }

    private void OnShootReady()
    {
        float delay = RewardRandomInfo.CheckReward(mCurPlayer?.choosenFieldID ?? 0) == LotteryResults.RewardWeapon || GetUseItemState() == 2 ? RewardDelay : 0;
        if (mCurPlayer?.ConstraintType == Enum_ConstraintType.Time)
            delay += CountDownDelay;
        StartRoutine(GetReady(delay));
        OnAttendAnimEnd?.Invoke();
        DragProcessor.allowMoveInShoot = Weapon.IsShotgun();
    }

    /// <summary>A pause holds the count-down before a level, and this with it.</summary>
    private IEnumerator GetReady(float delay)
    {
        do
            yield return null;
        while (BattlePause.IsHeld || (delay -= Time.Delta) > 0);
        SetStatusIdle();
    }

    /// <summary>2 when a level item brings a weapon, 1 when one doubles the gold; the last such item counts.</summary>
    public int GetUseItemState()
    {
        int state = 0;
        foreach (int id in BattleLinks.Instance.IsUseLevelItem ? mCurPlayer?.levelItemIDList ?? [] : [])
            state = (LevelItemType)LevelItemManager.GetLevelItemsByID(id).itemType switch
            {
                LevelItemType.Grenade or LevelItemType.Pistol => 2,
                LevelItemType.DoubleGold => 1,
                _ => state,
            };
        return state;
    }

    // ---- between two shots

    /// <summary>After a shot, a cancelled one, or before a new round.</summary>
    public void PlayerOnReady(bool isCancelShoot, bool isNewRound, bool needFillBullets)
    {
        DragProcessor.IsActivated = !(isNewRound || needFillBullets) || mCurPlayer?.maxRoundIndex > 0 && IsHunt;
        // A finger that is being lifted holds no weapon up any more.
        bool isTouched = InputHelper.IsPress, isShotgun = Weapon.IsShotgun(), isMachinegun = Weapon == WeaponType.Machinegun;
        // Bows and the like are handled as rifles are.
        bool isSingle = !isShotgun && !isMachinegun;
        if (isSingle || isNewRound)
            ResetAvatarPose();
        Shoot_Status before = status;
        if (isSingle || isShotgun && before != Shoot_Status.Loosing || isMachinegun && !isTouched)
            status = Shoot_Status.Idle;
        StopBreath();
        if (armCtrl)
            armCtrl.OnBattleReset(aimCtrl, before, isCancelShoot);
        if (isMachinegun)
            return;
        if (!isTouched)
            PlayBowAnimation(Bow_Anim.idle);
        else if (!isNewRound)
            // It came while the shot was still being seen.
            input.ForceDragging();
    }

    /// <summary>Takes the weapon down and shows what has just fallen: the picture that the battle ends on. Who looks at a bullet's end sees it already.</summary>
    public void Witness(TargetObject fallen)
    {
        if (camTrack.curCamera.Enabled)
            return;
        // A scope closes at once behind an eye that looks elsewhere.
        eyeCamera.Enabled = false;
        BattleDataSource.Instance.SetScope(false);
        Panel?.AimCancel(false);
        UICancelAiming();
        ResetAvatarPose();
        (eyeCamera.Enabled, gunCamera.Enabled, camTrack.curCamera.Enabled) = (false, false, true);
        camTrack.curCamera.FieldOfView = original_Fov;
        camTrack.Witness(fallen);
    }

    /// <summary>It is upon him and about to strike. A scope would show him nothing but fur: where one blow kills it comes down.</summary>
    public void FaceAttacker(NormalBehavior attacker)
    {
        if (armCtrl is { hasScope: true, isOpenSight: false } && BattleMode.Current.Blow is null)
            TakeDownFor(attacker);
        aimCtrl.Face(attacker.Face);
    }

    /// <summary>The weapon can't be raised: who made him take it down still stands before him.</summary>
    private bool IsKeptDown => striker is { IsBeforePlayer: true, targetObject.s_isDead: false };

    /// <summary>Takes the weapon from his eye, though a finger may still hold it there.</summary>
    private void TakeDownFor(NormalBehavior attacker)
    {
        striker = attacker;
        SetLookTargetObject(null);
        MarkHeart(null);
        BattleDataSource.Instance.SetScope(false);
        Panel?.AimCancel(false);
        if (status == Shoot_Status.Drawing)
            CancelDrawBowAnim();
        UICancelAiming();
    }

    /// <summary>Whoever is killed sees his killer's face, and neither weapon nor crosshair before it.</summary>
    public void FaceLast(NormalBehavior killer)
    {
        TakeDownFor(killer);
        // It may still be up after a shot.
        scope.Close(original_Fov, atOnce: true, LowerWeapon);
        gunCamera.Enabled = m_transCrosshairPos.Active = false;
        aimCtrl.EndTouch();
        aimCtrl.Face(killer.Face);
    }

    /// <summary>Back to the naked eye, and to where the battle began when an animal has fallen.</summary>
    public void ResetAvatarPose()
    {
        camTrack.OnReset();
        OnReset();
        if (!isRestAimCtrl)
            return;
        aimCtrl.OnReset();
        isRestAimCtrl.Value = false;
    }

    private void OnReset()
    {
        cameraZoomInCor?.Stop();
        waitsForScope = false;
        bool wasAway = !eyeCamera.Enabled;
        eyeCamera.Enabled = true;
        scope.Close(original_Fov, wasAway, LowerWeapon);
        Nock();
    }

    private void LowerWeapon()
    {
        gunCamera.Enabled = true;
        gunCamera.FieldOfView = original_gun_fov;
        eyeCamera.Object.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        SetScopeVisible(false);
    }

    private void SetScopeVisible(bool on)
    {
        s_scopeOpen = on;
        if (crosshairCtrl)
            crosshairCtrl.LookThroughScope(on, isBetter: armCtrl && armCtrl.hasBetterScope);
    }

    /// <summary>Whether the projectile of the last shot can be used again: it went nowhere, or through all that it met.</summary>
    public bool getNewOrResetArrow(bool hit, EnvMaterials material, HitObjectType objectType) => hit
        ? arrow && arrow.final_to?.viewAttribute.check(TargetAttribs.IsPenetrative) == true
        : objectType is not (HitObjectType.Ground or HitObjectType.Wall or HitObjectType.Target);

    public void resetPreArrow()
    {
        if (arrow)
            arrow.final_to = null;
        if (Weapon != WeaponType.Machinegun)
            EventBus.Broadcast("REUSE_BULLET");
    }

    /// <summary>The last one stays where it stuck.</summary>
    public void getNewArrow()
    {
        arrow = null;
        Clear_Load_Status(Shoot_Res_Status.Arrow_Loaded);
        arrowManager?.getArrow(ArrowLoaded, static () => StaticObjectManager.GiveUp("there are no projectiles"));
    }

    public void OnChangeShotGun()
    {
        if (crosshairCtrl)
            crosshairCtrl.OnChangeShotGun();
    }

    /// <summary>The best weapon that the player owns and has bullets for.</summary>
    public int GetTheBestWeapon()
    {
        Player player = Player.instance;
        WeaponDefine? best = DataManager.Instance.csvData.Weapon.Where(w => player.IsWeaponOwn(w.id)).OrderByDescending(static w => w.orderNum).FirstOrDefault(w =>
            (BattleMode.Current.Stock(w.id) ?? player.GetWeaponBulletCount(w.id)) > EnoughBullets);
        return best?.id ?? (Weapon.IsRifle() ? FirstRifle : FirstShotgun);
    }
}
