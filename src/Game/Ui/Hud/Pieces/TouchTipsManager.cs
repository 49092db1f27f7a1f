namespace Windage.Ui.Hud.Pieces;

/// <summary>Shows the lower half of the screen to a player who aims in the upper one, where the finger hides the target.</summary>
public sealed class TouchTipsManager : Component, ITouchTips
{
    private const float Blink = 0.5f;
    private const int Blinks = 8;

    private Tween? spark;

    [Child] public SceneObject touchTipsRect { get; set; } = null!;
    [Child] public Label txtTips { get; set; } = null!;

    public void tryShowTips(Vector3 place)
    {
        if (place.Y < Screen.Height / 2)
            return;
        spark?.Cancel();
        Object.Active = true;
        txtTips.Text = Texts.Say("Best Control Area");
        touchTipsRect.Require<UiGroup>().Alpha = 0.5f;
        spark = Tween.Alpha(touchTipsRect, 1, Blink).Repeating(Repeat.PingPong, Blinks).Done(() => Object.Active = false);
    }

    public void Interrupt()
    {
        spark?.Cancel();
        if (Object)
            Object.Active = false;
    }
}
