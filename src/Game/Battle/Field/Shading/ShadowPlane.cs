namespace Windage.Battle.Field.Shading;

/// <summary>A painted shadow that stays on the ground below a thing, for what the sun's own shadows leave out.</summary>
public sealed class ShadowPlane : Component
{
    private const float LookFrom = 100, LookAhead = 4, LookDown = 10000, AboveGround = 0.02f;

    private SceneObject? m_obShadow, m_obTransform;
    private float ground;

    public void Initialize()
    {
        if (!Rays.Cast(Object.Position + new Vector3(0, LookFrom, LookAhead), -Vector3.UnitY, out Hit hit, LookDown))
            return;
        ground = hit.Point.Y;
        // What moves by clips has its place where they carry it.
        m_obTransform = Object.GetInChildren<ClipPlayer>()?.Object ?? Object;
        if (!m_obShadow && Resources.Load<Template>("UnPack/ShadowPlane")?.Instantiate(m_obTransform) is { } made)
            m_obShadow = made;
        if (m_obShadow)
            m_obShadow.Name = nameof(ShadowPlane);
    }

    protected override void LateTick()
    {
        if (m_obShadow && m_obTransform)
            m_obShadow.SetPose(m_obTransform.Position with { Y = ground + AboveGround }, Quaternion.Identity);
    }
}
