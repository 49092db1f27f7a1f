namespace Windage.Monetisation.Events;

/// <summary>One event as one reader of reports gets it.</summary>
/// <param name="To">game, social or attribution.</param>
/// <param name="Sum">What the reader adds up; none for events that are only counted.</param>
public sealed record Report(string To, string Name, IReadOnlyList<KeyValuePair<string, object>> Values, float? Sum = null)
{
    public object? this[string key] => Values.FirstOrDefault(pair => pair.Key == key).Value;
}
