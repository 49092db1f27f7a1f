namespace Windage.Battle.Field.Shading;

/// <summary>
/// Lets chosen things throw a shadow from a certain moment on, and keeps a light over the one that moves. The shadow itself is drawn like
/// all others; the light's camera, when it is switched on, takes a picture of the casters alone.
/// </summary>
public sealed class ShadowProjector : Component
{
    private const int PictureSize = 512;
    private const float FitDelay = 0.5f;

    private Vector3 m_localTargetPosition;
    private bool m_followTarget;

    public Camera? lightCamera { get; set; }

    /// <summary>The thing that moves. Its parts throw the shadow, unless somebody picks others.</summary>
    public SceneObject? m_target { get; set; }
    [Hidden] public List<ModelRenderer> CasterTarget { get; } = [];

    /// <summary>Room that the light leaves round them.</summary>
    public float boundsOffset { get; set; } = 1;

    /// <summary>The light has been fitted.</summary>
    [Hidden] public bool isMoving { get; private set; }

    public void addShadowCaster(SceneObject? caster)
    {
        if (!caster)
            return;
        if (caster.Get<ModelRenderer>() is { } model)
            CasterTarget.Add(model);
        m_target = caster;
    }

    /// <summary>It goes along from now on; the light takes a moment, until the thing is where it belongs.</summary>
    public void trackMoving()
    {
        if (!m_target)
            return;
        Object.Active = true;
        (m_localTargetPosition, m_followTarget) = (Object.ToLocal(m_target.Position), true);
        Tween.Delay(FitDelay, () =>
        {
            isMoving = true;
            AdjustLightCamera();
        }, Object);
    }

    /// <summary>Fits the light to the casters, and lets them throw their shadow.</summary>
    public void AdjustLightCamera()
    {
        Bounds box = default;
        foreach (ModelRenderer caster in CasterTarget)
        {
            if (!caster || caster.Model is not { } model)
                continue;
            caster.CastsShadow = true;
            box = box.With(new Bounds(model.Min, model.Max).Moved(caster.Object.Matrix));
        }
        if (lightCamera)
            ShadowUtils.SetLightCamera(box.Grown(new Vector3(boundsOffset)), lightCamera);
    }

    protected override void OnCreated()
    {
        if (CasterTarget.Count == 0 && m_target)
            m_target.GetAllInChildren(CasterTarget, inactive: true);
        if (!lightCamera)
            lightCamera = Object.Add(new Camera
            {
                Enabled = false, Mask = Layers.Mask("ShadowCaster"), Clear = ClearMode.Color, Background = Color.Clear, Target = new RenderTarget(PictureSize, PictureSize),
            });
    }

    protected override void LateTick()
    {
        if (m_followTarget && m_target)
            Object.Position += m_target.Position - Object.ToWorld(m_localTargetPosition);
    }
}
