/*
 * Puts up a notice before an advert, plays its clip and runs the caller's callback once the clip's
 * length has passed.
 */
namespace Windage.Rewards.Offers;

/// <summary>Says that an advert comes, and goes on when that has been read.</summary>
public sealed class InterstitialEnterPanel : Component, IInterstitialNotice
{
    private const string Clip = "InterstitialAdAni";

    [Child] public SceneObject node { get; set; } = null!;
    [Child("node/tipWords")] public Label tipWords { get; set; } = null!;

    public void OnInterstitialEnter(Action callBack)
    {
        tipWords.Text = Texts.Say("Viewing advertisement, you can skip it 5 seconds later");
        node.Active = true;
        ClipPlayer clips = Require<ClipPlayer>();
        clips.Play(Clip);
        Game.DelayedCall(() =>
        {
            // The callback runs first and may destroy this panel, so the node is touched only if
            // the panel still lives.
            callBack();
            if (this)
                node.Active = false;
        }, clips.Length(Clip));
    }
}
