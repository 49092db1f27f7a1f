namespace Windage.Monetisation.Switches;

/// <summary>Players who get the same features.</summary>
/// <param name="percent">Of new players.</param>
public sealed record ContrastTestItem(int id, string name, int percent, IReadOnlyList<Meta> metas);
