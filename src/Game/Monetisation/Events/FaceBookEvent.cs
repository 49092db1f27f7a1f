namespace Windage.Monetisation.Events;

/// <summary>The analytics of a social network: numbers stay numbers, and some events carry a sum.</summary>
public sealed class FaceBookEvent : INetWorkEvent
{
    public void Init() { }

    public void Log(GameEvent what, object[] arguments)
    {
        foreach (Report report in EventTable.Shared.For(EventTable.Social, what, arguments))
            EventRecorder.Instance.Log(report);
    }
}
