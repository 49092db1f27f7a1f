namespace Windage.Battle.Shooter;

/// <summary>The player in a battle: turns touches into shots.</summary>
[Engine.Assets.Requires(typeof(InputManager))]
public sealed partial class Shooter : Component
{
    public enum Shoot_Status { Disable, Idle, Drawing, Aiming, Loosing }
    public enum Aiming_Status { None, Aim_Start, Aim_ZoomIn, Aim_End }

    /// <summary>Whether the player may take another weapon now.</summary>
    public enum WeaponsDepotState { Enable, Disable }

    private const string ShowStart = "CameraAnimationStart", ShowEnd = "CameraAnimationEnd", LandedEvent = "AlertBatch", ZoomEvent = "SetCameraFov", PictureEvent = "SetRenderImageCamera";
    private const int DungeonArrows = 5;
    private const float FovBesideBanner = 55;

    /// <summary>Set when an animal dies: the next draw begins from where the battle began.</summary>
    public static readonly PerGame<bool> isRestAimCtrl = new(false);

    private InputManager input = null!;
    private FieldManager? mFm;
    private Action? OnAttendAnimEnd;
    private float original_Fov = 50, original_gun_fov = 50;

    public Camera eyeCamera { get; set; } = null!;

    /// <summary>Draws the weapon over what the eye sees.</summary>
    public Camera gunCamera { get; set; } = null!;

    /// <summary>Sees what is held from its side; off until somebody wants to look at it.</summary>
    public Camera? m_renderImageCamera { get; set; }

    public AimController aimCtrl { get; set; } = null!;
    public LocalMoveCamera camTrack { get; set; } = null!;

    /// <summary>Brings the scope to the eye.</summary>
    public ScopeView scope { get; set; } = null!;
    [Hidden] public ArmController? armCtrl { get; set; }
    [Hidden] public BaseShootView? baseView { get; set; }
    [Hidden] public BattlePlayerInfo? mCurPlayer { get; set; }

    /// <summary>The match is over: nothing is fired any more.</summary>
    [Hidden] public bool isStopShoot { get; set; }

    /// <summary>The player has taken aim at least once.</summary>
    [Hidden] public bool isShootReady { get; set; }

    /// <summary>A shot of this round has been fired and not yet been seen to its end.</summary>
    [Hidden] public bool bulletFlying { get; set; }

    public event Action<Shoot_Status>? OnStatusChanged;
    public event Action<Aiming_Status>? OnAimStatusChanged;

    /// <summary>A draw begins; told with the place of the touch.</summary>
    [Hidden] public Action<Vector3>? OnTouchStart { get; set; }

    [Hidden]
    public Shoot_Status status
    {
        get;
        set
        {
            field = value;
            aimStatus = value == Shoot_Status.Aiming ? Aiming_Status.Aim_Start : Aiming_Status.None;
            OnStatusChanged?.Invoke(value);
        }
    }

    [Hidden]
    public Aiming_Status aimStatus
    {
        get;
        set
        {
            field = value;
            OnAimStatusChanged?.Invoke(value);
        }
    }

    public TargetManager? targetMgr => TargetManager.Instance;

    public IShooterView? Panel => baseView as IShooterView;
    private WeaponType Weapon => mCurPlayer?.weaponType ?? WeaponType.Riflt;
    private int Round => mCurPlayer?.curRound ?? 0;
    private bool IsHunt => mCurPlayer?.gameType == BattleType.TargetPractice;

    private static SoundManager Sound => SoundManager.Instance;

    protected override void OnCreated()
    {
        DragProcessor.IsActivated = DragProcessor.IsWatchMode = true;
        (status, loadStatus) = (Shoot_Status.Disable, Shoot_Res_Status.None);
        // The last animal of the battle before this one may have left it set.
        isRestAimCtrl.Value = false;
        int hands = Layers.Mask("Arm", "MuzzleEffect");
        eyeCamera.Mask = camTrack.Require<Camera>().Mask = ~(hands | Layers.Mask("UI"));
        gunCamera.Mask = hands;
        if (m_renderImageCamera)
            m_renderImageCamera.Mask = hands;
        input = Require<InputManager>();
        input.SetEvent(OnInput, OnInputIng, OnInputEnd);
        EventBus.AddListener(LandedEvent, AlertBatch, permanent: true);
        EventBus.AddListener(ShowStart, HideWeapon, permanent: true);
        EventBus.AddListener(ShowEnd, ShowWeapon, permanent: true);
        EventBus.AddListener(ZoomEvent, SetCamera, permanent: true);
        EventBus.AddListener<bool>(PictureEvent, ShowPicture, permanent: true);
        if (DataManager.Instance.csvData.GetLevelByID(GlobalDataSource.Instance.currentLevelID) is { HumanLocalPosition.Length: > 0 } level)
            aimCtrl.m_parentTrans.LocalPosition = SceneUtils.toVec3(level.HumanLocalPosition);
    }

    protected override void OnDestroyed()
    {
        EventBus.RemoveListener(LandedEvent, AlertBatch);
        EventBus.RemoveListener(ShowStart, HideWeapon);
        EventBus.RemoveListener(ShowEnd, ShowWeapon);
        EventBus.RemoveListener(ZoomEvent, SetCamera);
        EventBus.RemoveListener<bool>(PictureEvent, ShowPicture);
        Game.CancelCall(zoomInCameraCor);
    }

    /// <summary>Makes the player ready for a level; the callback hears when the first touch counts.</summary>
    public void SetPlayer(BattleType gameType, BattlePlayerInfo player, FieldManager fieldManager, BaseShootView view, FieldShapeDataDefine? fieldShape, Action? done)
    {
        (baseView, mFm, mCurPlayer, OnAttendAnimEnd) = (view, fieldManager, player, done);
        if (player.mode == GameMode.Play)
            DragProcessor.IsWatchMode = false;
        BattlePause.Watch();
        bool hasBanner = gameType == BattleType.TargetPractice && StateLinks.Instance.Switches.persistentBanner;
        (original_Fov, original_gun_fov) = (hasBanner ? FovBesideBanner : eyeCamera.FieldOfView, gunCamera.FieldOfView);
        int arrows = 1;
        if (gameType == BattleType.TargetPractice)
        {
            arrows = BattleMode.Current.KeepsBullets || player.initedArrowCnt == BattlePlayerInfo.Unlimited ? DungeonArrows : player.initedArrowCnt;
            if (Panel?.GuideLevel(() => fieldManager.PlayAttend(Set_Load_Status, this)) != true)
                fieldManager.PlayAttend(Set_Load_Status, this);
        }
        else
        {
            aimCtrl.m_parentTrans.LocalRotation = Angles.FromEuler(MagicNum.ShooterInitAngleSpecial);
            fieldManager.JumpAttend(JumpFieldAttendAnim);
        }
        HandLike(player.curHand);
        LoadArm();
        LoadBow();
        if (gameType == BattleType.TargetPractice)
            LoadCrosshair();
        GamePredata presets = GamePredata.Instance;
        _ = ArcheryAdapter.instance;
        aimCtrl.Init(presets.CameraHorizontalFreeRange, presets.CameraVerticalFreeRange, player,
            fieldShape?.HumanVerticalFreeArea ?? [], fieldShape?.HumanHorizontalFreeArea ?? []);
        LoadArrow(arrows);
        if (IsTouchScreenShoot)
            aimCtrl.InitOffsetData(BurstRecoil, BurstRecoilTime);
        if (armCtrl && StateLinks.Instance.Switches.IsWeaponLevelUp)
            armCtrl.InitWeaponParts(player.weapon?.id ?? 0);
    }

    /// <summary>The eye sees as much as the level wants.</summary>
    public void adjustCamera(FieldDataDefine field)
    {
        int fov = DataManager.Instance.csvData.GetLevelByID(field.ID)?.fov ?? 0;
        eyeCamera.FieldOfView = fov == 0 ? 50 : fov;
    }

    /// <summary>The weapon changes hands, unless it is in use.</summary>
    public void switchHand(Hand hand)
    {
        if (status != Shoot_Status.Idle || mCurPlayer is null)
            return;
        mCurPlayer.curHand = hand;
        HandLike(hand);
    }

    /// <summary>For the left hand all that is held is mirrored.</summary>
    private void HandLike(Hand hand)
    {
        if (aimCtrl.armAnimator is { Object.Parent: { } held })
            held.LocalScale = held.LocalScale with { X = MathF.CopySign(held.LocalScale.X, hand == Hand.LeftHand ? -1 : 1) };
    }

    /// <summary>Stops listening to touches; false while it is not ready.</summary>
    public bool ClearAll()
    {
        if (!VisionOk)
            return false;
        input.Clear();
        return true;
    }

    /// <summary>What is held can be looked at from its side, until another weapon is chosen.</summary>
    private void ShowPicture(bool shown)
    {
        if (m_renderImageCamera && m_renderImageCamera.Object.Active != shown)
            m_renderImageCamera.Object.Active = shown;
    }

    private void HideWeapon() => gunCamera.Enabled = false;

    /// <summary>Seconds until a weapon that was chosen last lies in the hands.</summary>
    private const float ToHand = 0.08f;

    private void ShowWeapon() => Game.DelayedCall(() =>
    {
        if (this)
            gunCamera.Enabled = true;
    }, ToHand);
}
