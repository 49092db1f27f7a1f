namespace Windage.Monetisation.Events;

/// <summary>Asks a social network, once, for the link that brought the player to the game.</summary>
public static class FacebookDeeplink
{
    /// <summary>1 once it was asked, whatever it said.</summary>
    public const string DoneKey = "FB_DEEPLINK";

    /// <summary>Answers with all it knows and with the link. On a desktop there is no network to ask, so there is no link.</summary>
    public static readonly PerGame<Action<Action<string, string>>> FetchDeferredAppLinkData = new(static () => static answer => answer("", ""));

    public static void Check()
    {
        Log.Info("FacebookDeeplink check");
        FetchDeferredAppLinkData.Value(DeepLinkCallback);
    }

    public static void DeepLinkCallback(string raw, string targetUrl)
    {
        Log.Info($"FacebookDeeplink DeepLinkCallback {raw}");
        if (targetUrl.Length == 0)
            return;
        Log.Info(targetUrl);
        AdjuestHelper.LogFBDeeplink(raw);
    }
}
