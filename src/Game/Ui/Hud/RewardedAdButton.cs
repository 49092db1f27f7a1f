namespace Windage.Ui.Hud;

/// <summary>A button that shows an advert and tells whether it was watched. It waits for one to load, and gives up after a while.</summary>
[Requires(typeof(Button))]
public sealed class RewardedAdButton : Component
{
    private Button button = null!;
    private Routine? guard;

    [Child("Play", Optional = true)] public SceneObject? btnFlagPlay { get; set; }
    [Child("Loading", Optional = true)] public SceneObject? btnFlagLoading { get; set; }

    /// <summary>Seconds.</summary>
    public float Patience { get; set; } = 3;

    /// <summary>What the advert is watched for, as reports name it. Without it the panel reports for itself.</summary>
    public string Reason { get; set; } = "";

    /// <summary>What kind of advert that is; the practice range knows none.</summary>
    public string Kind { get; set; } = "";

    /// <summary>One of the adverts between levels will do, if it is there.</summary>
    public bool IsPlain { get; set; }

    /// <summary>It waits for an advert from now on.</summary>
    public event Action? Asked;

    public event Action<bool>? Answered;

    /// <summary>It waits no longer, whatever came of it; told before the answer.</summary>
    public event Action? Over;

    protected override void OnCreated()
    {
        button = Require<Button>();
        button.Clicked += PlayRewardAd;
    }

    protected override void OnEnabled() => Wait(false);

    /// <summary>The offer is over: whatever is under way is dropped silently.</summary>
    protected override void OnDisabled()
    {
        if (guard is null)
            return;
        StateLinks.Instance.Ads.CancelRewardedAdLoadAndPlay();
        End();
    }

    private void PlayRewardAd()
    {
        Wait(true);
        Asked?.Invoke();
        guard = Game.DelayedCall(() =>
        {
            StateLinks.Instance.Ads.CancelRewardedAdLoadAndPlay();
            End();
            EventBus.Broadcast("TIPS_OF_NOAD");
        }, Patience);
        IAds ads = StateLinks.Instance.Ads;
        if (!ads.IsInitialized)
            return;
        if (IsPlain && ads.HasLoadedFakeRwdAd)
            ads.LoadAndShowFakeRwdAd(Answer, Patience);
        else
            ads.LoadAndShowRewardedAd(Answer, Patience);
    }

    private void Answer(bool watched)
    {
        if (guard is null)
            return;
        End();
        if (!watched)
            EventBus.Broadcast("TIPS_OF_NOAD");
        if (Reason.Length > 0)
            StateLinks.Instance.Ads.LogRewardedAd(Reason, Kind, watched);
        Answered?.Invoke(watched);
    }

    private void End()
    {
        Game.CancelCall(guard);
        guard = null;
        Wait(false);
        Over?.Invoke();
    }

    private void Wait(bool isWaiting)
    {
        button.Interactable = !isWaiting;
        if (btnFlagPlay)
            btnFlagPlay.Active = !isWaiting;
        if (!btnFlagLoading)
            return;
        btnFlagLoading.Active = isWaiting;
        Tween.CancelAll(btnFlagLoading);
        if (isWaiting)
            Tween.Turn(btnFlagLoading, new Vector3(0, 0, -360), 1).Repeating(Repeat.Loop).InRealTime();
    }
}
