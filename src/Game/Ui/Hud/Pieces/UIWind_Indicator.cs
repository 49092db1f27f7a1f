/*
 * Takes a wind through a chain of tweens: it grows in the middle, its arrow slides into place, and
 * it shrinks away to the anchor. mState is None at rest, and the other two states mark an
 * announcement or a removal under way. showWindUI may break in on either, while DisableWind and
 * showRemoveWindUI act only at rest. The field step holds the running link of the chain and
 * ltdRemoveWind that of a removal, so that cancelling them stops what would follow.
 */
namespace Windage.Ui.Hud.Pieces;

/// <summary>Announces a new wind in the middle of the screen, then rests small at the side.</summary>
public sealed class UIWind_Indicator : Component, IWindIndicator
{
    public enum UIState { None, ChangeWind, DisableWind }

    private const float Least = 0.01f, LeastShown = 0.1f, Small = 0.5f, SmallAtFirst = 0.556f, Strongest = 5, ButtonAfter = 1.5f;
    private const string DisableAni = "WindDisableAni", ShowButton = "ON_SHOW_SKILL_BTN";

    private Tween? ltd, ltdRemoveWind, step;
    private bool isRemoved;

    [Child] public Label txt_WindNum { get; set; } = null!;

    /// <summary>What the player's resistance takes off; shown when there is any.</summary>
    [Child] public Label windChange { get; set; } = null!;

    /// <summary>Rises beside it for a moment.</summary>
    [Child] public SceneObject windBuff { get; set; } = null!;
    [Child] public SceneObject img_Indicator { get; set; } = null!;
    [Child] public SceneObject anchorInd { get; set; } = null!;
    [Child] public Image Strength { get; set; } = null!;
    public SceneObject anchor { get; set; } = null!;
    public SceneObject windInitPos { get; set; } = null!;
    public ClipPlayer mAnimation { get; set; } = null!;
    public float t_fadeOut { get; set; } = 0.1f;
    [Hidden] public UIState mState { get; private set; }

    public void OnInit() => Object.Active = false;

    public void showWindUI(Vector3 wind, Vector3 windWithBuff)
    {
        // The old chain would otherwise go on to move the sign to the side in the middle of the
        // new announcement.
        step?.Cancel();
        Object.Active = windWithBuff.Length() > Least;
        if (!Object.Active)
        {
            // The cancelled chain can no longer reach Move2Up, which would have set this.
            mState = UIState.None;
            return;
        }
        ResetUI();
        SetWindNum(wind, windWithBuff);
        SetIndicator(windWithBuff);
        mState = UIState.ChangeWind;
        FadeIn();
    }

    private void ResetUI()
    {
        (Object.Position, Object.LocalScale) = (windInitPos.Position, Vector3.One);
        Unfade();
    }

    /// <summary>A wind that was taken away has left it faded, or is still leaving.</summary>
    private void Unfade()
    {
        isRemoved = false;
        ltdRemoveWind?.Cancel();
        mAnimation.Stop(DisableAni);
        mAnimation.Sample(DisableAni, 0);
    }

    public void ComeBack()
    {
        Object.Active = true;
        // Without a removal there is nothing to undo, and an announcement under way keeps its
        // place and state.
        if (!isRemoved)
            return;
        Unfade();
        (Object.Position, mState) = (anchor.Position, UIState.None);
    }

    private void SetWindNum(Vector3 wind, Vector3 windWithBuff)
    {
        // A wind of 2.0 that resistance lowers to 1.5 reads "1.5" and "-0.5", and fills 0.3 of the
        // bar.
        double strength = GetWindNum(windWithBuff), lost = GetWindNum(wind) - strength;
        txt_WindNum.Text = string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{strength:F1}");
        windChange.Text = string.Create(System.Globalization.CultureInfo.InvariantCulture, $"-{lost:F1}");
        // Switched off first, so that it is enabled afresh if it was still on from the last wind.
        windBuff.Active = false;
        // A smaller loss would be written as 0.0.
        windBuff.Active = windChange.Object.Active = lost >= 0.05;
        Strength.Amount = Math.Clamp((float)strength / Strongest, 0.06f, 1);
    }

    public void showRemoveWindUI(Vector3 wind, Vector3 windWithBuff)
    {
        if (mState == UIState.None)
            showWindUI(wind, windWithBuff);
    }

    /// <summary>
    /// Rounded to two places and never below 0.1, so a faint wind of 0.02 still reads 0.1.
    /// </summary>
    public static double GetWindNum(Vector3 wind) => Math.Max(Math.Round((double)wind.Length(), 2), LeastShown);

    /// <summary>The arrow points down at rest.</summary>
    private void SetIndicator(Vector3 wind)
    {
        // Needs a wind that is not zero; showWindUI has turned away those of 0.01 or less.
        Vector3 way = Vector3.Normalize(wind);
        float angle = MathF.Acos(Math.Clamp(way.Y, -1, 1)) / Angles.ToRadians;
        // The angle from straight up has no side, so the sign of the cross product supplies it. A
        // wind along +X gives -90 - 180 = -270, the same as 90, which turns the resting arrow from
        // down to +X.
        img_Indicator.LocalEuler = new Vector3(0, 0, (Vector3.Cross(way, Vector3.UnitY).Z < 0 ? angle : -angle) - 180);
    }

    private void FadeIn()
    {
        Object.LocalScale = new Vector3(0.2f);
        Vector3 rest = anchorInd.LocalPosition;
        // Starts 90 units behind its point and slides forward along the wind; the rotation must
        // therefore be set before.
        img_Indicator.LocalPosition = rest + Vector3.Transform(Vector3.UnitY, img_Indicator.LocalRotation) * 90;
        step = Tween.Scale(Object, new Vector3(1.1f), 0.2f).Done(() => step = Tween.Scale(Object, Vector3.One, 0.1f).Done(() =>
            step = Tween.MoveLocal(img_Indicator, rest, 0.5f).With(Ease.OutCubic).Done(() => step = Tween.Delay(0.8f, FadeOut, Object))));
        // Only the latest announcement calls for the button, 1.5 seconds in, shortly before the
        // sign leaves at 1.6.
        ltd?.Cancel();
        ltd = Tween.Delay(ButtonAfter, static () => EventBus.Broadcast(ShowButton), Object);
    }

    private void FadeOut()
    {
        Tween.Scale(Object, new Vector3(Small), t_fadeOut).With(Ease.OutCubic);
        step = Tween.Move(Object, anchor.Position, t_fadeOut).Done(Move2Up);
    }

    private void Move2Up()
    {
        (Object.Position, Object.LocalScale) = (anchor.Position, new Vector3(SmallAtFirst));
        Tween.Scale(Object, new Vector3(Small), 0.1f).With(Ease.InCubic);
        mState = UIState.None;
    }

    /// <summary>A companion takes the wind away.</summary>
    public void DisableWind()
    {
        if (mState != UIState.None)
            return;
        (mState, isRemoved) = (UIState.DisableWind, true);
        // Goes back to the middle, plays the clip there, then waits at the anchor, still faded,
        // until Unfade samples the clip's first frame.
        ltdRemoveWind = Tween.Move(Object, windInitPos.Position, 0.2f).Done(() =>
        {
            mAnimation.Play(DisableAni);
            ltdRemoveWind = Tween.Delay(mAnimation.Length(DisableAni), () =>
            {
                Object.Position = anchor.Position;
                mState = UIState.None;
            }, Object);
        });
    }

    protected override void OnDestroyed()
    {
        ltd?.Cancel();
        ltdRemoveWind?.Cancel();
    }
}
