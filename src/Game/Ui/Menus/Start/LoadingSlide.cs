namespace Windage.Ui.Menus.Start;

/// <summary>Moves its object to the right by a little each frame, over and over from the same place, until it is told to stop.</summary>
public sealed class LoadingSlide : Component
{
    private const float From = -100, To = 5;

    private float progress = From;
    private bool flag = true;

    /// <summary>Units a frame.</summary>
    public float STEP { get; set; } = 1;

    protected override void Tick()
    {
        if (!flag)
            return;
        progress += STEP;
        if (progress > To)
            progress = From;
        Object.LocalPosition = Object.LocalPosition with { X = progress };
    }

    public void jumpLoop() => flag = false;
}
