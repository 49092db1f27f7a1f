namespace Windage.Core.Panels;

/// <summary>Moves one property of its interface object from one value to another and back, in real time, as its template says.</summary>
public abstract class CurveTween : Component
{
    private Tween? run;

    /// <summary>Seconds; 0 never runs.</summary>
    public float during { get; set; }

    /// <summary>Seconds before the first run; 0 once that has begun.</summary>
    public float delay { get; set; }
    public bool playOnAwake { get; set; }

    /// <summary>There and back, without end.</summary>
    public bool forever { get; set; }

    /// <summary>An ease such as "OutBack", or keys from 0 to 1: "0:0 .4:1.2 out 1:1".</summary>
    public TweenCurve animationCurve { get; set; }

    public void Play() => Run(0, 1);

    public void PlayReverse() => Run(1, 0);

    /// <summary>Stays where it is.</summary>
    public void Stop() => run?.Cancel();

    protected override void OnCreated()
    {
        Show(0);
        if (playOnAwake)
            Play();
    }

    /// <summary>0 is the first value, 1 the second.</summary>
    protected abstract void Show(float way);

    private void Run(float from, float to)
    {
        Stop();
        if (during <= 0)
            return;
        run = Tween.Value(from, to, during, Advance, Object).After(delay).InRealTime();
        if (forever)
            run.Repeating(Repeat.PingPong);
    }

    // On the way back the curve is run through backwards too.
    private void Advance(float way)
    {
        delay = 0;
        Show(Math.Clamp(animationCurve.At(way), 0, 1));
    }
}
