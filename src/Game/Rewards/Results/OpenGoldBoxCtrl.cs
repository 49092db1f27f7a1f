using Windage.Ui.Hud;

namespace Windage.Rewards.Results;

/// <summary>A box with the gold that a battle has brought, which waits for the map already; an advert makes it four times as much.</summary>
public sealed class OpenGoldBoxCtrl : Component
{
    private const string Opens = "CountMoneyNewAni";
    private const float CountTime = 1.27f, Stays = 2;
    private const int AdMultiple = 4;

    [Child] public Image Chest { get; set; } = null!;
    [Child] public Button btnGet { get; set; } = null!;
    [Child] public RewardedAdButton btnDouble { get; set; } = null!;
    [Child("Dollars/goldText")] public Label goldText { get; set; } = null!;

    [Hidden] public int golds { get; set; }

    /// <summary>Called once, when it has been seen.</summary>
    [Hidden] public Action? OnReceivedGolds { get; set; }

    protected override void OnCreated()
    {
        btnGet.Clicked += Leave;
        btnDouble.Answered += OnAnswer;
    }

    public void OnEnter()
    {
        Chest.Sprite = Resources.Load<Sprite>("chest-open");
        SoundManager.Instance.Play(GlobalConstans.SE_OPEN_BOX);
        // There is nothing to multiply in an empty one.
        (btnGet.Object.Active, btnDouble.Object.Active) = (true, golds > 0);
        Require<ClipPlayer>().Play(Opens);
    }

    /// <summary>The clip calls it when the lid is open.</summary>
    public void PlayAniDollar() => Count(0, golds);

    private void OnAnswer(bool watched)
    {
        if (!watched)
            return;
        btnGet.Interactable = btnDouble.Object.Active = false;
        UIManager.TempCoins += golds * (AdMultiple - 1);
        Count(golds, golds * AdMultiple);
        Tween.Delay(Stays, Leave, Object);
    }

    private void Count(int from, int to) => Tween.Value(from, to, CountTime, value => goldText.SetNumber((int)MathF.Round(value)), Object);

    private void Leave()
    {
        Action? then = OnReceivedGolds;
        OnReceivedGolds = null;
        then?.Invoke();
    }
}
