using Windage.Engine.Rendering;

namespace Windage.Battle.Field.Shading;

/// <summary>Changes how a target is drawn: with one shadow or another, or as warmth.</summary>
public sealed class TargetRendererChange : Component
{
    public ModelRenderer[] Renderers { get; set; } = [];

    public void ApplyShadow(Shadow_Feature feature, IBaseField field, float groundHeight) { }
    public void ApplyRealTimeShadow() { }
    public void ApplyThermal() { }
    public void ModifyGroundHeight(float groundHeight) { }
}
