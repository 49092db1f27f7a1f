namespace Windage.Bench;

/// <summary>One line of the table: what was measured, in which unit, and what it should be.</summary>
public sealed record Figure(string Name, double Value, string Unit, double Goal, bool MoreIsBetter = false)
{
    public bool IsMet => MoreIsBetter ? Value >= Goal : Value <= Goal;

    public override string ToString() => FormattableString.Invariant($"{Name,-28}{Value,10:0.##} {Unit,-10}{(MoreIsBetter ? "≥" : "≤")} {Goal,-8:0.##}{(IsMet ? "" : "missed")}");
}
