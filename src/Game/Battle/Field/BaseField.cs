namespace Windage.Battle.Field;

/// <summary>The plug-in on a field's root: tells how the field is lit, and lets the wind be seen in it.</summary>
public class BaseField(Vector3 mainLight, float shadow) : Component, IBaseField
{
    public const float MAX_WIND = 2, MAX_SKYBOX_ROTATE = 0.2f;

    private const float CalmGrass = 0.6f, GrassByWind = 0.55f;

    /// <summary>Light from the upper left, as most fields have it.</summary>
    public BaseField() : this(new Vector3(0.4f, -0.7f, 0.4f), 0.58f) { }

    /// <summary>The light of the landscape that belongs to the field; none without one.</summary>
    [Hidden] public Daylight? sun { get; set; }

    /// <summary>A painted sky that can be turned.</summary>
    public Material? sky_mat { get; set; }

    /// <summary>For fields without a sun.</summary>
    protected virtual Vector3 Default_Main_Light => mainLight;
    protected virtual Color Default_Shadow_Color => new(0, 0, 0, shadow);

    protected override void OnCreated()
    {
        sun = Object.GetInChildren<Engine.Rendering.Fields.Field>(inactive: true) ? Daylight.Current : null;
        sky_mat?.SetKeyword("_FANCY_STUFF", true);
    }

    public virtual void windTakeEffect(Vector3 wind)
    {
        // Grass is where a hunter reads the wind.
        Daylight.Current.Wind = CalmGrass + GrassByWind * wind.Length();
        if (sky_mat is null)
            return;
        float turn = Math.Min(wind.LengthSquared(), MAX_WIND) * MAX_SKYBOX_ROTATE * 0.5f;
        sky_mat.Set("_AngleSpeed", turn > 0 ? turn : 0.1f);
    }

    public Vector3 sunDirection() => sun is null ? Default_Main_Light : -sun.Sun;

    public Color shadowColor() => Default_Shadow_Color;

    public Color sunColor()
    {
        if (sun is null)
            return new Color(1, 0.96f, 0.84f);
        // Daylight counts amounts; a colour goes up to 1.
        Vector3 light = sun.SunColor / Math.Max(Math.Max(sun.SunColor.X, sun.SunColor.Y), Math.Max(sun.SunColor.Z, 1e-3f));
        return new Color(light.X, light.Y, light.Z);
    }
}
