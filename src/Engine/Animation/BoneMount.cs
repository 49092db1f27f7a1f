using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>Hangs its object on a bone of the model right above it, <c>bone="head"</c>, or in the middle of a hit zone: <c>zone="heart"</c>.</summary>
public sealed class BoneMount : Component
{
    [Short("bone", Adds = true)] public string Bone { get; set; } = "";

    /// <summary>One unit is the zone's radius there, so that a thing made to that size fits every body.</summary>
    [Short("zone", Adds = true)] public string Zone { get; set; } = "";

    protected internal override void OnCreated()
    {
        ModelRenderer? body = Object.Parent ? Object.Parent.Get<ModelRenderer>() : null;
        int at = body is null ? -1 : Zone.Length > 0 ? body.ZoneMount(Zone) : body.BoneIndex(Bone);
        if (at >= 0)
        {
            body!.Mount(Object, at);
            return;
        }
        string why = body is null ? "there is no model right above it" : $"'{body.Model?.Name}' has nothing of that name";
        Log.Error($"'{Object.PathFromRoot()}' cannot hang on '{Bone}{Zone}': {why}{(Object.Source.Length > 0 ? $" ({Object.Source})" : "")}");
    }
}
