using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>Hangs its object on a bone of the model right above it: <c>bone="head"</c>.</summary>
public sealed class BoneMount : Component
{
    [Short("bone", Adds = true)] public string Bone { get; set; } = "";

    protected internal override void OnCreated()
    {
        ModelRenderer? body = Object.Parent ? Object.Parent.Get<ModelRenderer>() : null;
        int bone = body?.BoneIndex(Bone) ?? -1;
        if (bone < 0)
            Log.Error($"'{Object.PathFromRoot()}' cannot hang on bone '{Bone}': {(body is null ? "there is no model right above it" : $"'{body.Model?.Name}' has none of that name")}{(Object.Source.Length > 0 ? $" ({Object.Source})" : "")}");
        else
            body!.Mount(Object, bone);
    }
}
