namespace Windage.Battle.Field.Rooms;

/// <summary>Lamps in place of the sun: a house stands in no landscape that could light it.</summary>
public sealed class RoomLight : Component
{
    /// <summary>Where most of it comes from, and amounts of light, which may pass 1.</summary>
    public Vector3 From { get; set; } = new(-0.35f, 0.75f, -0.55f);
    public Vector3 Lamps { get; set; } = new(1.5f, 1.25f, 0.95f);
    public Vector3 Around { get; set; } = new(0.95f, 0.82f, 0.7f);

    protected override void OnEnabled()
    {
        Daylight light = Daylight.Current;
        (light.Sun, light.SunColor, light.SkyColor, light.Bounce) = (Vector3.Normalize(From), Lamps, Around, Around * 0.55f);
        (light.Exposure, light.FogMost, light.Mist, light.Veil, light.Rim, light.CloudShade) = (1, 0, 0, 0, 0, 0);
    }
}
