namespace Windage.Monetisation.Events;

/// <summary>The analytics of a social network: numbers stay numbers, and some events carry a sum.</summary>
public sealed class FaceBookEvent : INetWorkEvent
{
    public void Init() { }

    /// <summary>What happens before the network answers is not told later.</summary>
    public void Log(GameEvent what, object[] arguments)
    {
        if (!SocialClient.Instance.IsInitialized)
            return;
        foreach (Report report in EventTable.Shared.For(EventTable.Social, what, arguments))
            EventRecorder.Instance.Log(report);
    }
}
