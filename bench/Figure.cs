namespace Windage.Bench;

/// <summary>One line of the table: what was measured, in which unit, its ratio to a plain program where there is one, and what it should be.</summary>
public sealed record Figure(string Name, double Value, string Unit, double Goal, bool MoreIsBetter = false)
{
    public double? Ratio { get; init; }

    public bool IsMet => MoreIsBetter ? Value >= Goal : Value <= Goal;

    public override string ToString() => FormattableString.Invariant($"{Name,-28}{Value,10:0.##} {Unit,-14}{(Ratio is { } ratio ? ratio.ToString("0.00", System.Globalization.CultureInfo.InvariantCulture) : "-"),-6}{(MoreIsBetter ? "≥" : "≤")} {Goal,-8:0.##}{(IsMet ? "" : "missed")}");
}
