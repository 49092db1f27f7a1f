namespace Windage.Battle.Flow;

public enum WindPower { None, Weak, Strong }

/// <summary>The wind of the round, and how much of it the player resists.</summary>
public sealed class WindManager : Singleton<WindManager>
{
    /// <summary>What a unit of wind adds to the way of a shot, and how much larger wind is shown.</summary>
    private const float PowerToForce = 0.005f, Shown = 20;
    private const float Slant = 30, StrongFrom = 2.25f;

    /// <summary>From the eye to the crosshair of most weapons.</summary>
    private const float AimLength = 2;

    private readonly RandomGenerator scriptRandom = new();

    /// <summary>0 none, 1 all.</summary>
    private float windResistance, originBuff;

    public Vector3 realWind { get; private set; }
    public Vector3 realWindWithBuff => realWind * (1 - windResistance);

    /// <summary>The same as players see it.</summary>
    public Vector3 getActivatedWind => realWind * Shown;
    public Vector3 getActivatedWindWithBuff => realWindWithBuff * Shown;

    /// <summary>Draws the chances of a battle.</summary>
    public void Init(int count) => scriptRandom.Init(count);

    /// <summary>Draws the wind of a round: from one side, somewhat up or down.</summary>
    public void CalcWind(RoundFactorGCfg round)
    {
        realWind = Vector3.Zero;
        if (round.MaxWindPower < 1)
            return;
        int power = scriptRandom.GetRange(round.MinWindPower, round.MaxWindPower);
        float angle = scriptRandom.GetRange(-Slant, Slant);
        if (scriptRandom.GetRange(0, 2) == 0)
            angle += 180;
        var (sin, cos) = MathF.SinCos(angle * Angles.ToRadians);
        realWind = new Vector3(cos, sin, 0) * (power * PowerToForce);
        UpdateWind();
        SoundManager.Instance.Play(GlobalConstans.UI_WIND_CHANGE);
    }

    /// <summary>Companions and talents help against it.</summary>
    public void UpdateWind()
    {
        originBuff = windResistance = BattleLinks.Instance.GetGameMateSkill(MateSkillType.AddWindResistance) + Player.instance.TalentBonus(Talent.Wind);
    }

    /// <summary>Closed, no shot feels it.</summary>
    public void OnOpenOrCloseWind(bool close) => windResistance = close ? 1 : originBuff;

    /// <summary>How far wind of that strength carries a shot aside, both in metres.</summary>
    public static float DriftOf(float power, float metres) => power * PowerToForce / AimLength * metres;

    /// <summary>The wind that acts on a shot, for a shooter who stands so.</summary>
    public Vector3 WindWithRotation(SceneObject shooter) => shooter.DirectionToWorld(realWindWithBuff);

    public static WindPower getWindPower(Vector3 wind) =>
        wind.LengthSquared() switch { 0 => WindPower.None, < StrongFrom => WindPower.Weak, _ => WindPower.Strong };

    public void Clear()
    {
        realWind = Vector3.Zero;
        scriptRandom.Clear();
    }
}
