namespace Windage.Battle.Targets;

/// <summary>How a target takes hits, stays and comes back. The two bits of the distance limits make three limits.</summary>
[Flags]
public enum TargetAttribs
{
    ExistAlways = 0, ExistByRound = 1, DeadNextRound = 2, IsPenetrative = 4, RebornNextRound = 8,
    Limit_Distance_1 = 16, Limit_Distance_2 = 32, Limit_Distance_3 = 48,

    /// <summary>Of a round's targets with this one, one at a time is shown.</summary>
    ShowRandomOne = 64,
    AutoPlay = 128,
}

public static class TargetAttriExt
{
    /// <summary>All bits of the test are set.</summary>
    public static bool check(this TargetAttribs value, TargetAttribs test) => (value & test) == test;
}
