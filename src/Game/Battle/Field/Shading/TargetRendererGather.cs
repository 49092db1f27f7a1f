using Windage.Engine.Rendering;

namespace Windage.Battle.Field.Shading;

/// <summary>Lets chosen parts of a target blink.</summary>
public sealed class TargetRendererGather : Component
{
    public ModelRenderer[] Renderers { get; set; } = [];
    public ModelRenderer[] flashRenders { get; set; } = [];

    /// <summary>Owns the model.</summary>
    [Hidden] public TargetObject? targetObj { get; set; }

    /// <summary>The blinking may run.</summary>
    [Hidden] public bool playFlashAni { get; set; }
}
