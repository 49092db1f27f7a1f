namespace Windage.Battle.Field.Shading;

/// <summary>How rich a material is: its model's maker gives each one that he has drawn.</summary>
public enum Material_Feature { PBR = 1, MOBILESPEC = 2, MOBILEDIFF = 4 }

/// <summary>Changes how the parts of a target are drawn: with a shadow of their own on the ground, polished, or blinking.</summary>
public sealed partial class TargetRendererGather : Component
{
    private const string NO_SHADOW = "Unlit/NoShadowPlanar", HARD_SHADOW = "Unlit/HardShadowPlanar", SOFT_SHADOW = "Unlit/SoftShadowPlanar";

    /// <summary>All below it, unless somebody picks some.</summary>
    [Hidden] public ModelRenderer[] Renderers { get; set; } = [];

    /// <summary>It is polished.</summary>
    public bool enable_gross { get; set; }

    /// <summary>Owns the model.</summary>
    [Hidden] public TargetObject? targetObj { get; set; }

    protected override void OnCreated()
    {
        if (Renderers.Length == 0)
            Renderers = [.. Object.GetAllInChildren<ModelRenderer>(inactive: true)];
    }

    /// <param name="groundHeight">Where the shadow lies.</param>
    /// <param name="customGroundHeight">Overrules it where the target stands on something; 0 doesn't.</param>
    public void ApplyShadow(Shadow_Feature feature, IBaseField field, float groundHeight, float customGroundHeight)
    {
        if (!Enum.IsDefined(feature))
            return;
        bool isRaised = customGroundHeight != 0;
        Vector4 light = new(field.sunDirection(), isRaised ? customGroundHeight : groundHeight);
        foreach (ModelRenderer renderer in Renderers)
        {
            Material material = renderer.OwnMaterial;
            TargetRendererChange.SetShader(material, feature switch
            {
                Shadow_Feature.Soft_Shadow => SOFT_SHADOW,
                Shadow_Feature.Hard_Shadow => HARD_SHADOW,
                _ => NO_SHADOW,
            });
            if (feature == Shadow_Feature.Disable_Shadow)
                continue;
            if (feature == Shadow_Feature.Soft_Shadow)
                material.SetKeyword("_FadeByHeight", true);
            material.SetKeyword("_UpperGround", !isRaised);
            material.Set("_LightDir", light);
            material.Set("_ShadowColor", field.shadowColor());
        }
    }

    /// <summary>Simple materials have nothing that could shine.</summary>
    public void ApplySpecular(Material_Feature type, IBaseField field)
    {
        if (type is not (Material_Feature.PBR or Material_Feature.MOBILESPEC))
            return;
        foreach (ModelRenderer renderer in Renderers)
        {
            renderer.OwnMaterial.SetKeyword("GRAY_OFF", true);
            renderer.OwnMaterial.SetKeyword("METALLIC_ON", enable_gross);
            if (enable_gross)
                TargetRenderSpecGather.Light(renderer.OwnMaterial, field);
        }
    }
}
