namespace Windage.Ui.Widgets;

/// <summary>Icons spring out of this place and fly off one after another, such as from a prize to the number that counts them.</summary>
public class UIFlyCurrency : Component
{
    private SceneObject? mParentOfCurrency;

    [Child] public Image flyIcon { get; set; } = null!;

    /// <summary>Each icon is a picture that moves.</summary>
    public bool playFrameAnim { get; set; }

    /// <summary>How many: any number from the one to the other.</summary>
    public int minNum { get; set; } = 6;
    public int maxNum { get; set; } = 9;

    /// <summary>How far they spring at most; in units of the canvas.</summary>
    public float boomRange { get; set; } = 90;

    /// <summary>Seconds: to spring out, between two that leave, and on the way.</summary>
    public float timeToBoom { get; set; } = 0.3f;
    public float timeToWait { get; set; } = 0.06f;
    public float timeToFly { get; set; } = 0.5f;
    public Ease animationCurve { get; set; } = Ease.InQuad;

    [Hidden] public bool isPlaying => mParentOfCurrency is not null;

    protected override void OnCreated() => flyIcon.Object.Active = false;

    protected override void OnDestroyed() => StopCor();

    /// <summary>One flight at a time: another one meanwhile is dropped.</summary>
    /// <param name="to">On the screen, in pixels.</param>
    /// <param name="callback">Called when the last has arrived.</param>
    public void FlyCurrency(Vector2 to, Action? callback)
    {
        if (isPlaying)
            return;
        int count = World.Current.Dice.Range(minNum, maxNum + 1);
        if (count < 1)
        {
            callback?.Invoke();
            return;
        }
        mParentOfCurrency = new SceneObject("parentOfCurrency", Object);
        Vector2 goal = mParentOfCurrency.Add<UiRect>().FromScreen(to);
        for (int i = 0; i < count; i++)
        {
            SceneObject icon = flyIcon.Object.Instantiate(mParentOfCurrency);
            (icon.Active, icon.Rect!.Anchored) = (true, Vector2.Zero);
            if (playFrameAnim)
                icon.Get<SequenceOfFramesAni>()?.Play();
            Tween.MoveAnchored(icon, Burst(), timeToBoom).With(Ease.OutQuad);
            // The first leaves last.
            bool isLast = i == 0;
            IconFlight.Send(icon, goal, timeToFly, timeToBoom + timeToWait * (isLast ? count : i), GlobalConstans.SE_GETCURRENCY, () =>
            {
                if (!isLast)
                    return;
                StopCor();
                callback?.Invoke();
            }).With(animationCurve);
        }
    }

    /// <summary>Ends it at once, and tells nobody.</summary>
    public void StopCor()
    {
        if (mParentOfCurrency is { } holder && holder)
            holder.Destroy();
        mParentOfCurrency = null;
    }

    /// <summary>Where an icon springs to.</summary>
    protected virtual Vector2 Burst() => World.Current.Dice.InCircle() * boomRange;
}
