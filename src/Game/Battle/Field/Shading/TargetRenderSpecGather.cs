using System.Numerics;
using Windage.Engine.Rendering;

namespace Windage.Battle.Field.Shading;

/// <summary>Gives the parts of a target the shine of the field's sun.</summary>
public sealed class TargetRenderSpecGather : Component
{
    [Hidden] public ModelRenderer[] Renderers { get; set; } = [];

    protected override void OnCreated()
    {
        if (Renderers.Length == 0)
            Renderers = [.. Object.GetAllInChildren<ModelRenderer>(inactive: true)];
    }

    public void ApplySpecular(IBaseField field)
    {
        foreach (ModelRenderer renderer in Renderers)
        {
            renderer.OwnMaterial.Set("_LightColor", field.sunColor());
            renderer.OwnMaterial.Set("_LightDir", new Vector4(field.sunDirection(), 0));
        }
    }
}
