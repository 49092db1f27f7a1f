namespace Windage.Battle.Field.Shading;

/// <summary>Lets polished parts of a target shine in the light of the field: all below it.</summary>
public sealed class TargetRenderSpecGather : Component
{
    public void ApplySpecular(IBaseField field)
    {
        foreach (ModelRenderer renderer in Object.GetAllInChildren<ModelRenderer>(inactive: true))
            Light(renderer.OwnMaterial, field);
    }

    internal static void Light(Material material, IBaseField field)
    {
        material.Set("_LightColor", field.sunColor());
        material.Set("_LightDir", new Vector4(field.sunDirection(), 0));
    }
}
