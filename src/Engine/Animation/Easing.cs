/*
 * Maps the share of time passed to the share of the way covered, and reads the names of these
 * curves from clip texts. Most curves are built from a few basic ones: Mirrored turns a start into
 * an ending, and BothWays joins the two. Time is expected from 0 to 1 and is not clamped, while
 * results may leave that range.
 */
namespace Windage.Engine.Animation;

/// <summary>
/// Clips may use these names in any case, so renaming one breaks texts that contain it.
/// </summary>
public enum Ease : byte
{
    Linear, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuint, OutQuint, InSine, OutSine, InOutSine,
    InBack, OutBack, InBounce, OutBounce, InOutBounce, OutElastic,
}

/// <summary>How far a movement has come when a share of its time has passed.</summary>
public static class Easing
{
    /// <summary>
    /// Makes InBack go below 0 first: at 0.5 it gives about -0.088, and OutBack therefore about
    /// 1.088.
    /// </summary>
    private const float Overshoot = 1.70158f;

    public static float At(this Ease ease, float t) => ease switch
    {
        Ease.InQuad => t * t,
        Ease.OutQuad => Mirrored(Ease.InQuad, t),
        Ease.InOutQuad => BothWays(Ease.InQuad, t),
        Ease.InCubic => t * t * t,
        Ease.OutCubic => Mirrored(Ease.InCubic, t),
        Ease.InOutCubic => BothWays(Ease.InCubic, t),
        Ease.InQuint => t * t * t * t * t,
        Ease.OutQuint => Mirrored(Ease.InQuint, t),
        Ease.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
        Ease.OutSine => MathF.Sin(t * MathF.PI / 2),
        Ease.InOutSine => 0.5f - 0.5f * MathF.Cos(t * MathF.PI),
        Ease.InBack => t * t * ((Overshoot + 1) * t - Overshoot),
        Ease.OutBack => Mirrored(Ease.InBack, t),
        Ease.InBounce => Mirrored(Ease.OutBounce, t),
        Ease.OutBounce => Bounce(t),
        Ease.InOutBounce => BothWays(Ease.InBounce, t),
        Ease.OutElastic => t is <= 0 or >= 1 ? t : 1 + MathF.Pow(2, -10 * t) * MathF.Sin((t * 10 - 0.75f) * MathF.Tau / 3),
        _ => t,
    };

    /// <summary>Short words that clips use, beside the full names.</summary>
    public static bool TryParse(string word, out Ease ease)
    {
        // Note that "io" is the sine curve, not InOutQuad.
        Ease? known = word switch
        {
            "lin" => Ease.Linear,
            "in" => Ease.InQuad,
            "out" => Ease.OutQuad,
            "io" => Ease.InOutSine,
            "back" => Ease.OutBack,
            "bounce" => Ease.OutBounce,
            "elastic" => Ease.OutElastic,
            _ => null,
        };
        // This default is overwritten by Enum.TryParse when the word is not a short one.
        ease = known ?? default;
        return known is not null || Enum.TryParse(word, ignoreCase: true, out ease);
    }

    /// <summary>
    /// Runs the curve backwards and upside down: OutQuad at 0.25 is 1 - 0.75 * 0.75 = 0.4375.
    /// </summary>
    private static float Mirrored(Ease ease, float t) => 1 - ease.At(1 - t);

    /// <summary>
    /// Each half is the start curve at double speed and half height: InOutQuad gives 0.125 at 0.25
    /// and 0.875 at 0.75.
    /// </summary>
    private static float BothWays(Ease start, float t) => t < 0.5f ? start.At(2 * t) / 2 : 1 - start.At(2 - 2 * t) / 2;

    /// <summary>Four arcs, each half as long as the one before.</summary>
    private static float Bounce(float t)
    {
        // Steep is the square of span so that the first arc reaches exactly 1 at 1 / span.
        const float span = 2.75f, steep = span * span;
        // Middle is where an arc is lowest and floor its value there. At 0.5 the second arc gives
        // 0.015625 + 0.75 = 0.765625.
        var (middle, floor) = t switch
        {
            < 1 / span => (0, 0),
            < 2 / span => (1.5f / span, 0.75f),
            < 2.5f / span => (2.25f / span, 0.9375f),
            _ => (2.625f / span, 0.984375f),
        };
        return steep * (t - middle) * (t - middle) + floor;
    }
}
