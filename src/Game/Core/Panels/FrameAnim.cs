/*
 * Plays a list of sprites once on an image and then deactivates its object. PlayAnimation checks
 * the setup and starts the Run routine, which steps through the list; StopAnimation ends it early.
 */
using System.Collections;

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
        // The error is logged even when the lookup finds an Image; playing then goes on with it.
        if (!image)
        {
            image = Get<Image>();
            Log.Error($"pls cfg image: '{Object.PathFromRoot()}'");
        }
        if (AnimationAmount == 0)
            Log.Error($"pls cfg animationSprites: '{Object.PathFromRoot()}'");
        if (!image || AnimationAmount == 0)
            return;
        Object.Active = true;
        // Ends an earlier run first, since two at once would both write to the same image.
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
            // No wait follows the last picture: four at 0.03 s take about 0.09 s.
            if (i < AnimationAmount - 1)
                yield return Wait.Seconds(delayTime);
        }
        Object.Active = false;
    }
}
