using System.Numerics;
using Windage.Engine.Rendering;

namespace Windage.Battle.Field.Shading;

/// <summary>Recolours parts of a field, such as ground and water, while the thermal view is on.</summary>
public sealed class HongWaiXianParme : Component
{
    public const string SetMaterialColor = "SetMaterialColor";

    private const float WarmShine = 0.1f;

    [Hidden] public ColorData[] colorDataBases { get; set; } = [];

    /// <summary>Water has a colour of its own kind, and loses its shine.</summary>
    [Hidden] public ColorData? colorDataWater { get; set; }

    protected override void OnEnabled()
    {
        EventBus.MarkAsPermanent(SetMaterialColor);
        EventBus.AddListener<bool>(SetMaterialColor, SetColor);
    }

    protected override void OnDisabled() => EventBus.RemoveListener<bool>(SetMaterialColor, SetColor);

    public void SetColor(bool isSet)
    {
        foreach (ColorData data in colorDataBases)
            data.Set(isSet, static m => m.Color.ToVector(), static (m, c) => m.Color = new Color(c.X, c.Y, c.Z, c.W));
        if (colorDataWater is not { } water)
            return;
        water.Set(isSet, static m => m.GetVector("_LightColorSelf") with { W = m.Get("_specularLight") }, static (m, c) =>
        {
            m.Set("_LightColorSelf", c with { W = 1 });
            m.Set("_specularLight", c.W);
        }, WarmShine);
    }

    /// <summary>Things that get one colour in the thermal view.</summary>
    public sealed record ColorData(ModelRenderer[] renderer, Color color)
    {
        /// <summary>What they looked like before; none while they look so.</summary>
        private Vector4[]? saved;

        /// <summary>Only from off to on: switched on twice, it must not take the warm colour for the usual one.</summary>
        internal void Set(bool isWarm, Func<Material, Vector4> read, Action<Material, Vector4> write, float? last = null)
        {
            if (isWarm == saved is not null)
                return;
            Vector4 warm = color.ToVector();
            Vector4[] usual = saved ?? [.. renderer.Select(r => read(r.OwnMaterial))];
            for (int i = 0; i < renderer.Length; i++)
                write(renderer[i].OwnMaterial, isWarm ? warm with { W = last ?? warm.W } : usual[i]);
            saved = isWarm ? usual : null;
        }
    }
}
