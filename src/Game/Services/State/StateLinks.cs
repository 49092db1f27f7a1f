namespace Windage.Services.State;

/// <summary>The parts of higher folders that the game's state calls. Each registers itself here; until then a stand-in does nothing.</summary>
public sealed class StateLinks : Singleton<StateLinks>
{
    public IBattleEntry Battle { get; set; } = new NoBattle();
    public IAds Ads { get; set; } = new NoAds();
    public ISwitches Switches { get; set; } = new AsShipped();

    /// <summary>Told which companion has joined the player.</summary>
    public Action<int> MateJoined { get; set; } = static _ => { };

    /// <summary>Shows a short line to the player.</summary>
    public Action<string> ShowTips { get; set; } = Log.Info;

    /// <summary>Weak spots count only from a certain level on.</summary>
    public Func<bool> IsOpenVulnerabilityLimit { get; set; } = static () => false;

    private sealed class AsShipped : ISwitches;

    private sealed class NoBattle : IBattleEntry
    {
        public void safeReuse() { }

        public void LoadBattleField(int levelId, BattleType gametype)
        {
            Log.Warn($"level {levelId}: no battle is there to be loaded");
            PrventMultipleCall.reset();
        }

        public void SwitchScene(string sceneName) => ResLoaderMgr.Instance.LoadSceneAsync(sceneName);
    }

    private sealed class NoAds : IAds
    {
        public bool IsInitialized => false;
        public bool IsInterstitialLoaded => false;
        public bool isOverNoAdLevel => false;
        public void LoadAndShowRewardedAd(Action<bool> rewardCallback, float timeout) { }
        public void CancelRewardedAdLoadAndPlay() { }
    }
}
