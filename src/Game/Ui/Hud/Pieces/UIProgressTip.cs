/*
 * Runs a timer from OnPrepareShoot and turns its share of the given length into lit dots in each
 * Tick. A full ring resets itself, while OnCancelPrepare stops the timer and lets a short tween
 * run the dots back before the same reset.
 */
namespace Windage.Ui.Hud.Pieces;

/// <summary>A ring of dots that fills while a rifle is raised, and empties when that is broken off.</summary>
public sealed class UIProgressTip : Component, IPrepareProgress
{
    private const int maxCount = 12, LastLevelWon = 3;
    private const float Empty = 0.1f;

    private float timer, length;
    private bool startTiming;
    private Tween? emptying;

    /// <summary>The dots are its children, the first at the top, in the order in which they light.</summary>
    [Child] public SceneObject parentTrans { get; set; } = null!;
    [Hidden] public int Lit { get; private set; }

    /// <summary>
    /// A length of zero counts as finished, which also avoids dividing by it.
    /// </summary>
    private float progress => length > 0 ? timer / length : 1;

    private static bool Open => BattleDataSource.Instance.curPlayer is { } player && UIManager.showPrepareProgress(player.choosenFieldID)
        && PlayerProxy.Instance.maxlevel <= LastLevelWon;

    protected override void OnCreated() => OnReset();

    public void OnPrepareShoot(float length)
    {
        if (!Open)
            return;
        // Comes before the new values are set, since it clears them, and stops an emptying that
        // would hide the new ring.
        OnReset();
        (this.length, startTiming, parentTrans.Active) = (length, true, true);
    }

    protected override void Tick()
    {
        if (!startTiming)
            return;
        timer += Time.Delta;
        PlayRotateAni(progress);
        if (progress >= 1)
            OnReset();
    }

    public void OnCancelPrepare()
    {
        if (!startTiming)
            return;
        startTiming = false;
        emptying = Tween.Value(progress, 0, Empty, PlayRotateAni, Object).Done(OnReset);
    }

    private void PlayRotateAni(float share)
    {
        // Rounded up, so the first dot lights as soon as time passes: a share of 0.3 gives 3.6 and
        // lights 4.
        Lit = Math.Clamp((int)MathF.Ceiling(maxCount * share), 0, maxCount);
        for (int i = 0; i < parentTrans.ChildCount; i++)
            parentTrans.Child(i).Require<Image>().Tint = Color.White.WithAlpha(i < Lit ? 1 : 0);
    }

    public void OnReset()
    {
        emptying?.Cancel();
        (startTiming, timer, length) = (false, 0, 0);
        PlayRotateAni(0);
        parentTrans.Active = false;
    }
}
