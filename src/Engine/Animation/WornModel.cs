using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>Bends the model beside it by the bones of the one above: what somebody wears, or a second skin.</summary>
public sealed class WornModel : Component
{
    private ModelRenderer? worn, body;

    protected internal override void OnEnabled() => (worn, body) = (Object.Get<ModelRenderer>(), Object.Parent?.Get<ModelRenderer>());

    protected internal override void LateTick()
    {
        if (worn is not null && body is not null)
            worn.BonePoses = body.BonePoses;
    }
}
