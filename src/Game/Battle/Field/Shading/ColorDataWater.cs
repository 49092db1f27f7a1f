namespace Windage.Battle.Field.Shading;

/// <summary>Water, which has a light of its own and must not glitter in the thermal sight.</summary>
public sealed class ColorDataWater : ColorDataBase
{
    private const string Light = "_LightColorSelf", Glitter = "_specularLight";
    private const float ThermalGlitter = 0.1f;

    protected override Action Recolor(Material material)
    {
        Vector4 light = material.GetVector(Light);
        float glitter = material.Get(Glitter);
        material.Set(Light, color);
        material.Set(Glitter, ThermalGlitter);
        return () =>
        {
            material.Set(Light, light);
            material.Set(Glitter, glitter);
        };
    }
}
