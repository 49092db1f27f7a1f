namespace Windage.Ui.Widgets;

/// <summary>A picture that moves: shows its frames one after another, for ever or so many times round. The last of the list closes the circle and isn't shown.</summary>
public sealed class SequenceOfFramesAni : Component
{
    private int curIndex, loopCount = 1;
    private float timer;

    public List<Sprite> mSequenceSprite { get; set; } = [];

    /// <summary>Seconds a frame.</summary>
    public float intervals { get; set; } = 0.05f;
    public bool AutoPlay { get; set; } = true;

    /// <summary>−1 goes on without end.</summary>
    public int loopTimes { get; set; } = -1;

    [Hidden] public bool isPlay { get; private set; }
    [Hidden] public bool IsStop { get; private set; }
    [Hidden] public bool IsLoop => loopTimes == -1;

    protected override void OnStart()
    {
        if (AutoPlay)
            Play();
    }

    public void Play() => (isPlay, IsStop) = (true, false);

    /// <summary>At the end of this round.</summary>
    public void Stop() => IsStop = true;

    protected override void FixedTick()
    {
        if (!isPlay || (timer += Time.FixedDelta) < intervals || mSequenceSprite.Count == 0)
            return;
        timer = 0;
        if (++curIndex >= mSequenceSprite.Count - 1)
        {
            curIndex = 0;
            loopCount++;
            isPlay = !IsStop && (IsLoop || loopCount <= loopTimes);
        }
        Require<Image>().Sprite = mSequenceSprite[curIndex];
    }
}
