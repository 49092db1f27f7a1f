namespace Windage.Battle.Targets;

/// <summary>Owns every target of the battle, by round.</summary>
public sealed class TargetManager
{
    private static readonly PerGame<TargetManager?> Current = new(() => null);

    /// <summary>Of the battle in progress; none before the first one.</summary>
    public static TargetManager? Instance { get => Current; set => Current.Value = value; }

    public float Max_Target_Z { get; set; }
    public float Min_Target_Z { get; set; }

    /// <summary>How far away anything worth looking at may be.</summary>
    public float MaxTractorZ => Max_Target_Z + 20;

    /// <summary>Those that cameras may look at.</summary>
    public List<TargetObject> GetRoundRealTargetsOnlyPart(int round) => [];
}
