namespace Windage.Ui.Menus.Start;

/// <summary>Two rings that turn against each other while something loads, and a line that blinks when it has.</summary>
public sealed class LoadingUI : Component
{
    /// <summary>Degrees a second.</summary>
    private static readonly Vector3 Turn = new(0, 0, 80);

    [Child] public SceneObject bigRing { get; set; } = null!;
    [Child] public SceneObject smallRing { get; set; } = null!;
    [Child(Optional = true)] public SceneObject? tapToStart { get; set; }

    protected override void Tick()
    {
        bigRing.Rotate(Turn * Time.UnscaledDelta);
        smallRing.Rotate(-Turn * Time.UnscaledDelta);
    }

    public void OnLoaded()
    {
        if (tapToStart)
            Tween.Alpha(tapToStart, 1, 1).Repeating(Repeat.PingPong);
    }
}
