namespace Windage.Monetisation.Events;

/// <summary>Tells the social network that the game is open, in scenes that have one of these.</summary>
public sealed class FacebookSDKMgr : Component
{
    protected override void OnCreated()
    {
        if (SocialClient.Instance.IsInitialized)
            SocialClient.Instance.ActivateApp();
        else
            SocialClient.Instance.Init(InitCallback, OnHideGame);
    }

    public static void InitCallback()
    {
        if (SocialClient.Instance.IsInitialized)
            SocialClient.Instance.ActivateApp();
        else
            Log.Info("Failed to Initialize the Facebook SDK");
    }

    /// <summary>The game waits while the network's pages cover it.</summary>
    public static void OnHideGame(bool isGameShown) => Time.Scale = isGameShown ? 1 : 0;
}
