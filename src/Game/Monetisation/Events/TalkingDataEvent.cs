namespace Windage.Monetisation.Events;

/// <summary>The game's analytics: every event, all values as texts.</summary>
public sealed class TalkingDataEvent : INetWorkEvent
{
    private static readonly KeyValuePair<string, object>[] Nothing = [new("default", "0")];

    /// <summary>Whose events these are: an account without a name, in the group that the switches were drawn for.</summary>
    public void Init() => EventRecorder.Instance.Log(new Report(EventTable.Game, "OnStart",
    [
        new("channel", GMS.Geo), new("account", GMS.UID), new("accountType", "ANONYMOUS"),
        new("gameServer", EventTable.TextOf(Preferences.GetInt(ContrastTest.CONTRAST_TEST_KEY))),
    ]));

    public void Log(GameEvent what, object[] arguments)
    {
        foreach (Report report in EventTable.Shared.For(EventTable.Game, what, arguments))
            EventRecorder.Instance.Log(report with
            {
                Sum = null,
                Values = report.Values.Count == 0 ? Nothing : [.. report.Values.Select(static pair => KeyValuePair.Create(pair.Key, (object)EventTable.TextOf(pair.Value)))],
            });
    }
}
