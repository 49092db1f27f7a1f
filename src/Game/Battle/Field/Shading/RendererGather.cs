/*
 * Swaps the material of one renderer for another variant of the same equipment, then lights it
 * from the field. The overload that takes a feature reads equipment and variant out of the
 * material's name, notes the new choice and loads it asynchronously. The overload that takes a
 * field goes by that choice, so it does nothing until the first has run.
 */
namespace Windage.Battle.Field.Shading;

/// <summary>Gives hands, bows, arrows and crosshairs a richer or a plainer material. The variants are called like "Arm_MOBILESPEC".</summary>
public sealed class RendererGather : Component
{
    private Material_Feature default_mat_type, cur_mat_type;
    private EquipType default_equip_type;

    public ModelRenderer? Fit_Renderer { get; set; }

    /// <summary>The variant that the model was made with.</summary>
    public string default_mat_name { get; set; } = "";

    public void ApplyMaterial(Material_Feature feature)
    {
        if (!Fit_Renderer)
            return;
        ReadName();
        // ReadName has just set cur_mat_type back to the default, so this early return leaves it
        // there.
        if (feature == default_mat_type)
            return;
        cur_mat_type = feature;
        string variant = EquipTemplateLoader.pathGenerator[default_equip_type].assetPath($"{default_equip_type}_{feature}");
        ResLoaderMgr.Instance.LoadAsync<Material>(variant, null, ResCacheMode.No_Cache | ResCacheMode.Template, null, material =>
        {
            // The load ends later, when the renderer may be gone, so it is checked again.
            if (!Fit_Renderer)
                return;
            Fit_Renderer.Material = material;
            if (feature == Material_Feature.MOBILESPEC)
                foreach (var (keyword, on) in (ReadOnlySpan<(string, bool)>)[("GRAY_ON", false), ("METALLIC_OFF", false), ("GRAY_OFF", true), ("METALLIC_ON", true)])
                    material.SetKeyword(keyword, on);
        });
    }

    /// <summary>Only the polished variant takes the light of the field.</summary>
    public void ApplyMaterial(IBaseField field)
    {
        if (!Fit_Renderer || cur_mat_type != Material_Feature.MOBILESPEC)
            return;
        Vector3 sun = field.sunDirection();
        Fit_Renderer.OwnMaterial.Set("_LightColor", field.sunColor());
        Fit_Renderer.OwnMaterial.Set("_LightDir", new Vector4(sun.X, -sun.Y, sun.Z, 0));
    }

    private void ReadName()
    {
        // Exactly two parts must parse: "Arm_MOBILESPEC" gives Arm and MOBILESPEC, while a second
        // underscore throws.
        if (default_mat_name.Split('_') is not [var equip, var feature] || !Enum.TryParse(equip, out default_equip_type) || !Enum.TryParse(feature, out default_mat_type))
            throw new InvalidOperationException("The formular of the name of material is not supported.");
        cur_mat_type = default_mat_type;
    }
}
