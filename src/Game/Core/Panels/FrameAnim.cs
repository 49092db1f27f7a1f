using System.Collections;
using Windage.Engine.Ui;

namespace Windage.Core.Panels;

/// <summary>Shows pictures one after another, then hides.</summary>
public sealed class FrameAnim : Component
{
    private Routine? running;

    public Image? image { get; set; }
    public List<Sprite> animationSprites { get; set; } = [];

    /// <summary>Seconds a picture.</summary>
    public float delayTime { get; set; } = 0.03f;

    [Hidden] public int AnimationAmount => animationSprites.Count;

    public void PlayAnimation()
    {
        image ??= Get<Image>();
        if (!image || AnimationAmount == 0)
        {
            Log.Error($"'{Object.PathFromRoot()}' has no {(image ? "animationSprites" : "image")} to play");
            return;
        }
        Object.Active = true;
        running?.Stop();
        running = StartRoutine(Run(image));
    }

    public void StopAnimation()
    {
        running?.Stop();
        Object.Active = false;
    }

    private IEnumerator Run(Image image)
    {
        for (int i = 0; i < AnimationAmount; i++)
        {
            image.Sprite = animationSprites[i];
            if (i < AnimationAmount - 1)
                yield return Wait.Seconds(delayTime);
        }
        Object.Active = false;
    }
}
