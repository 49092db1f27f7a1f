/*
 * Switches the shader on the materials of a target's renderers and fills in the values that go
 * with it. OnCreated settles which renderers count, and the public methods then loop over that
 * list. Shader changes go through SetShader, whose answer tells ApplyThermal whether the warm
 * values still have to be written.
 */
namespace Windage.Battle.Field.Shading;

/// <summary>Changes how a target is drawn: with one shadow or another, or as warmth. Who shares a material changes along.</summary>
public sealed class TargetRendererChange : Component
{
    private const string NO_SHADOW = "hunt/TargetNoShadow", PLANAR_SHADOW = "hunt/TargetPlanarShadow", REALTIME_SHADOW = "hunt/TargetShadowMap",
        THERMAL = "hunt/TargetThemography";

    /// <summary>
    /// Single numbers sit in X with zeros behind them, so that one loop can set them and the
    /// colours alike.
    /// </summary>
    private static readonly (string Name, Vector4 Value)[] Warmth =
    [
        ("_LightProbeInt", new(0.2f, 0, 0, 0)), ("_MainColor", new(1, 0.5469f, 0.1745f, 1)), ("_RimColor", new(1, 0.4f, 0.9116f, 1)),
        ("_RimIntensity", new(0.787f, 0, 0, 0)), ("_FresnelPow", new(1.254f, 0, 0, 0)), ("_Brightness", new(2.22f, 0, 0, 0)),
        ("_Saturation", new(1.15f, 0, 0, 0)), ("_Contrast", new(1.43f, 0, 0, 0)),
    ];

    /// <summary>All below it, unless somebody picks some.</summary>
    [Hidden] public ModelRenderer[] Renderers { get; set; } = [];

    /// <summary>
    /// The list is taken once, with inactive children; parts added later are not in it.
    /// </summary>
    protected override void OnCreated()
    {
        if (Renderers.Length == 0)
            Renderers = [.. Object.GetAllInChildren<ModelRenderer>(inactive: true)];
    }

    /// <param name="groundHeight">Where the shadow lies.</param>
    public void ApplyShadow(Shadow_Feature feature, IBaseField field, float groundHeight)
    {
        if (feature == Shadow_Feature.Disable_Shadow)
            Switch(NO_SHADOW);
        // Disable_Shadow also leaves here, its shader already switched; other features leave the
        // materials as they are.
        if (feature is not (Shadow_Feature.Hard_Shadow or Shadow_Feature.Soft_Shadow))
            return;
        Switch(PLANAR_SHADOW);
        foreach (ModelRenderer renderer in Renderers)
        {
            // One vector carries both: the sun's direction in XYZ and the ground height in W.
            renderer.OwnMaterial.Set("_LightDir", new Vector4(field.sunDirection(), groundHeight));
            renderer.OwnMaterial.Set("_ShadowColor", field.shadowColor());
        }
    }

    public void ApplyRealTimeShadow() => Switch(REALTIME_SHADOW);

    public void ApplyThermal()
    {
        // The values are written only when the shader really changes. If two parts share a
        // material, the second finds THERMAL there and skips them, as does a repeated call.
        foreach (ModelRenderer renderer in Renderers)
            if (SetShader(renderer.OwnMaterial, THERMAL))
                foreach (var (name, value) in Warmth)
                    renderer.OwnMaterial.Set(name, value);
    }

    public void ModifyGroundHeight(float groundHeight)
    {
        foreach (ModelRenderer renderer in Renderers)
            renderer.OwnMaterial.Set("_GroundHeight", groundHeight);
    }

    private void Switch(string shader)
    {
        foreach (ModelRenderer renderer in Renderers)
            SetShader(renderer.OwnMaterial, shader);
    }

    /// <summary>False when it has that one already: another shader costs more than a look at its name.</summary>
    internal static bool SetShader(Material material, string shader)
    {
        if (material.Shader == shader)
            return false;
        material.Shader = shader;
        return true;
    }
}
