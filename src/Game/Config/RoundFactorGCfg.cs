namespace Windage.Config;

/// <summary>What the wind of a round is drawn from.</summary>
public record struct RoundFactorGCfg
{
    public int ID, GroupID, Round, WindRate, MinWindPower, MaxWindPower;
    public string? TargetGroupID;
}
