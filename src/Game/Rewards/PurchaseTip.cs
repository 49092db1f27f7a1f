/*
 * Shows short messages on one label, each with one of two clips. The public methods only choose
 * the text and the clip; Show puts them on screen.
 */
namespace Windage.Rewards;

/// <summary>The one tip of <see cref="Global.TipOfNoEnoughCoin"/>. Shown again while it is still moving, it only changes its text.</summary>
public sealed class PurchaseTip : Component, IPurchaseTip
{
    private const string Refused = "NoEnoughStarAni", Told = "TipsOfNoAdAni";

    private static string NoAd => Texts.Say("PLEASE TRY AGAIN LATER");

    [Child("Tip/Text")] public Label tips { get; set; } = null!;

    public void OnCoinInsufficient(CurrencyType type) => Show(type switch
    {
        CurrencyType.Coin or CurrencyType.Dollar => Texts.Say("NOT ENOUGH COINS"),
        CurrencyType.Diamond => Texts.Say("NOT ENOUGH DIAMONDS"),
        CurrencyType.RewardAdView => NoAd,
        _ => "",
    }, Refused);

    public void TipsOfNoAd() => Show(NoAd, Told);
    public void TipsOfDrawing() => Show(Texts.Say("IN THE DRAWINGS"), Told);
    public void TipsOfDIY(string content) => Show(content, Told);

    private void Show(string text, string clip)
    {
        tips.Text = text;
        ClipPlayer ani = Require<ClipPlayer>();
        // Text is set before this check, so a message that comes while a clip runs appears within
        // that clip and its own is not started.
        if (!ani.IsPlaying())
            ani.Play(clip);
    }
}
