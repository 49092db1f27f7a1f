namespace Windage.Ui.Hud.Pieces;

/// <summary>Offers a player who has run out of bullets to go on for an advert. He decides: the count-down closes nothing.</summary>
public sealed class ResurrectionPanel : Component, IContinueOffer
{
    private const int ForNothing = 60021, ForStars = 60022;

    private Action? OnPlayAD, Quit;
    private bool s_isWork;
    private float timer;

    [Child("Card/Close")] public Button close { get; set; } = null!;
    [Child("Card/PlayAD")] public RewardedAdButton playAD { get; set; } = null!;
    [Child("Card/Ring/countDown_Txt")] public Label countDown_Txt { get; set; } = null!;

    /// <summary>What is his already, whatever he decides. Each has its full half in it.</summary>
    [Child("Card/Stars")] public SceneObject stars { get; set; } = null!;
    [Child("Card/Words")] public Label words { get; set; } = null!;

    /// <summary>Empties once a second, and goes when the time is up.</summary>
    [Child("Card/Ring")] public Image targetImage { get; set; } = null!;
    public int countDownTime { get; set; } = 10;

    protected override void OnCreated()
    {
        close.Clicked += OnClose;
        playAD.Answered += PlayMotivationalAds;
    }

    private void PlayMotivationalAds(bool watched)
    {
        BattleLinks.Instance.Reports.LogAdToGoOn(watched);
        if (!watched)
            return;
        Object.Active = false;
        OnPlayAD?.Invoke();
    }

    protected override void OnEnabled() => Cover(true);
    protected override void OnDisabled() => Cover(false);

    public void OnFail(Action watched, Action closed) => (OnPlayAD, Quit) = (watched, closed);

    public void OnShow()
    {
        (timer, s_isWork, targetImage.Object.Active) = (countDownTime, true, true);
        int won = BattleDataSource.Instance.starScoreArray.Count(static score => BattleDataSource.Instance.currentScore >= score);
        for (int i = 0; i < stars.ChildCount; i++)
            stars.Child(i).Child(0).Active = i < won;
        words.Text = Texts.GetLanguage(won > 0 ? ForStars : ForNothing);
        Object.Active = true;
    }

    protected override void Tick()
    {
        if (!s_isWork)
            return;
        timer -= Time.Delta;
        targetImage.Object.Active = s_isWork = timer > 0;
        targetImage.Amount = timer % 1;
        countDown_Txt.SetNumber((int)MathF.Ceiling(timer));
    }

    private void OnClose()
    {
        SoundManager.Instance.Play(GlobalConstans.UI_BUTTON);
        Object.Active = false;
        Quit?.Invoke();
    }

    /// <summary>Nothing goes on behind it, a level's clock neither.</summary>
    private void Cover(bool isCovered)
    {
        BattleDataSource.Instance.isCovered = isCovered;
        Object.GetInParents<ShootView>()?.pauseCtrl?.HoldAll(isCovered);
    }
}
