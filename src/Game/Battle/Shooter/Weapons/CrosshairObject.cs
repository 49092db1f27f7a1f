namespace Windage.Battle.Shooter.Weapons;

/// <summary>A crosshair before the eye: goes along with the draw, and hides while the opening show runs.</summary>
public sealed class CrosshairObject : Component
{
    private const string ShowStart = "CameraAnimationStart", ShowEnd = "CameraAnimationEnd", Thermal = "SetMaterialColor";
    private static readonly Color Shining = new(0.75f, 1, 0.85f, 0.8f);

    /// <summary>Drawn by no camera of the shooter's.</summary>
    private const int HiddenLayer = 5;

    /// <summary>What the naked eye sees, and what the scope shows.</summary>
    [Child("View/Naked", Optional = true)] public SceneObject? Naked { get; set; }
    [Child("View/Scope", Optional = true)] public SceneObject? Scope { get; set; }

    /// <summary>What a better scope shows besides.</summary>
    [Child("View/Scope/Better", Optional = true)] public SceneObject? BetterScope { get; set; }

    /// <summary>How far the lines reach where they shine: in no window is the glass smaller.</summary>
    private const float Glass = 288;

    private readonly List<(Image Line, Color Usual, Vector2 At, Vector2 Size)> lines = [];
    private Camera? eye;
    private ClipPlayer? m_anim;
    private Bow_Anim mCurStatus;
    private int s_localLayerIndex;

    protected override void OnCreated()
    {
        (m_anim, s_localLayerIndex) = (Get<ClipPlayer>(), Object.Layer);
        EventBus.AddListener(ShowStart, Hide, permanent: true);
        EventBus.AddListener(ShowEnd, Show, permanent: true);
        EventBus.AddListener<bool>(Thermal, Shine, permanent: true);
        if (Scope)
            foreach (Image line in Scope.GetAllInChildren<Image>(inactive: true))
                lines.Add((line, line.Tint, line.Object.Rect!.Anchored, line.Object.Rect.SizeDelta));
    }

    protected override void OnStart() => mCurStatus = Bow_Anim.intro;

    protected override void OnDestroyed()
    {
        EventBus.RemoveListener(ShowStart, Hide);
        EventBus.RemoveListener(ShowEnd, Show);
        EventBus.RemoveListener<bool>(Thermal, Shine);
    }

    public void PlayAnim(Bow_Anim phase)
    {
        if (m_anim is null || phase == mCurStatus)
            return;
        mCurStatus = phase;
        if (phase is Bow_Anim.idle or Bow_Anim.pull or Bow_Anim.shoot)
            PlayInStep(phase);
        else if (phase == Bow_Anim.hit)
            AnimUtility.SafePlay(m_anim, nameof(Bow_Anim.hit));
    }

    /// <summary>The same for machine guns, whose shots come faster than the clips end.</summary>
    public void PlayAnimWithMachinegun(Bow_Anim phase, float speed)
    {
        if (m_anim is null || phase == mCurStatus)
            return;
        bool isBusy = m_anim.IsPlaying(mCurStatus.ToString());
        mCurStatus = phase;
        if (phase == Bow_Anim.shoot)
            AnimUtility.SetSpeed(m_anim, nameof(Bow_Anim.shoot), speed);
        if (phase is Bow_Anim.pull or Bow_Anim.end or Bow_Anim.stand or Bow_Anim.shoot || phase == Bow_Anim.idle && !isBusy)
            AnimUtility.SafePlay(m_anim, phase.ToString());
    }

    /// <summary>Appears in what this camera sees.</summary>
    public void ShowIn(Camera eye)
    {
        this.eye = eye;
        if (Object.GetInChildren<Canvas>(inactive: true) is not { } view)
            return;
        view.Camera = eye;
        view.PlaneDistance = 1;
        view.Object.Active = true;
    }

    public void LookThroughScope(bool on, bool isBetter)
    {
        if (BetterScope)
            BetterScope.Active = isBetter;
        if (Naked)
            Naked.Active = !on;
        if (Scope)
            Scope.Active = on;
    }

    /// <summary>A scope is on its way to the eye: what the naked eye aims with would only be seen twice, before it and in it.</summary>
    public void MakeWayForScope()
    {
        if (Naked)
            Naked.Active = false;
    }

    /// <summary>Dark lines would be lost in the thermal sight: there they shine, before its picture instead of in it.</summary>
    private void Shine(bool on)
    {
        if (!eye || Object.GetInChildren<Canvas>(inactive: true) is not { } view)
            return;
        view.Camera = on && Object.World.Scenes.FindComponent<Shoot>()?.uiCamera is { } before ? before : eye;
        Vector2 reach = new(on ? Glass : float.MaxValue);
        foreach (var (line, usual, at, size) in lines)
        {
            line.Tint = on ? Shining : usual;
            Vector2 from = Vector2.Max(at - size / 2, -reach), to = Vector2.Min(at + size / 2, reach);
            (line.Object.Rect!.Anchored, line.Object.Rect.SizeDelta) = ((from + to) / 2, to - from);
        }
    }

    /// <summary>A shotgun was taken in hand.</summary>
    public void OnChangeShotGun() => PlayInStep(Bow_Anim.idle);

    private void PlayInStep(Bow_Anim phase)
    {
        string clip = phase.ToString();
        AnimUtility.SetSpeed(m_anim, clip, GamePredata.Instance.ShootingPreparationSpeed);
        AnimUtility.SafePlay(m_anim, clip);
    }

    public void SetLayer(int layer) => Object.SetLayerDeep(layer);
    private void Hide() => SetLayer(HiddenLayer);
    private void Show() => SetLayer(s_localLayerIndex);
}
