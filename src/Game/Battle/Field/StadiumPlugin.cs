namespace Windage.Battle.Field;

/// <summary>A place for matches, where flags show the wind.</summary>
public sealed class StadiumPlugin : BaseField
{
    private const float LeastPull = 1.5f, MostPull = 10, AtRest = 20f / 19, ByWind = 85f / 19;

    public FieldFlag[] Horizontal_Flag { get; set; } = [];
    public FieldFlag[] Vertial_Flag { get; set; } = [];

    public override void windTakeEffect(Vector3 wind)
    {
        base.windTakeEffect(wind);
        Vector3 pull = linearInterpolate(wind);
        foreach (FieldFlag flag in Horizontal_Flag)
            flag.externalAcceleration = pull;
        foreach (FieldFlag flag in Vertial_Flag)
            flag.externalAcceleration = pull;
    }

    /// <summary>The pull on a flag; even a calm moves it a little.</summary>
    public static Vector3 linearInterpolate(Vector3 wind) => new(Linear(wind.X), Linear(wind.Y), 0);

    private static float Linear(float wind)
    {
        float pull = Math.Clamp(AtRest + Math.Abs(wind) * ByWind, LeastPull, MostPull);
        return wind < 0 ? -pull : pull;
    }
}
