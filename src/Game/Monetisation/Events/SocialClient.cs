namespace Windage.Monetisation.Events;

/// <summary>Stands in for a social network's own part in the game: ready as soon as it is asked to be, and what it is told stays on this machine.</summary>
public sealed class SocialClient : Singleton<SocialClient>
{
    public bool IsInitialized { get; private set; }

    /// <param name="complete">It is ready, or can't be.</param>
    /// <param name="hide">Hears false when the network's pages cover the game, and true when it is seen again. This one has no pages.</param>
    public void Init(Action complete, Action<bool> hide)
    {
        IsInitialized = true;
        complete();
    }

    /// <summary>The player has opened the game.</summary>
    public void ActivateApp() => LogAppEvent("fb_mobile_activate_app");

    public void LogAppEvent(string name, params KeyValuePair<string, object>[] values) => EventRecorder.Instance.Log(new Report(EventTable.Social, name, values));
}
