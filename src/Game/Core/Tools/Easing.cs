/*
 * Computes an eased value from elapsed time. The family curves hand one private shape function to
 * In, Out, InOut or OutIn, which turn time into clamped progress, bend it with the shape, then
 * scale by variation and add offset. Nothing is kept between calls, so the caller counts the
 * elapsed time. The four parameters are all floats in the order variation, elapsed, delay, offset,
 * so swapped arguments still compile.
 */
namespace Windage.Core.Tools;

/// <summary>
/// Curves from a start value (offset) to start plus change (variation) over a duration (delay). Each family is one shape: In runs it,
/// Out runs it backwards, InOut and OutIn join two halves.
/// </summary>
public static class Easing
{
    /// <summary>
    /// Shapes take progress from 0 to 1 and must return 1 at 1, or the two halves of InOut would
    /// not meet in the middle.
    /// </summary>
    private static float Quad(float p) => p * p;
    private static float Cubic(float p) => p * p * p;
    private static float Quart(float p) => p * p * p * p;
    private static float Quint(float p) => p * p * p * p * p;
    /// <summary>
    /// A quarter of a cosine wave, flipped to rise from 0 to 1: at 0.5 it gives 1 - cos(45°), about
    /// 0.293.
    /// </summary>
    private static float Sine(float p) => 1 - MathF.Cos(p * MathF.PI / 2);
    /// <summary>
    /// Doubles with every tenth of progress. It starts at 2^-10, about 0.001, rather than 0, and
    /// reaches 1 at the end.
    /// </summary>
    private static float Expo(float p) => MathF.Pow(2, 10 * (p - 1));
    /// <summary>
    /// A quarter circle: 0.6 gives 1 - 0.8 = 0.2. Max keeps the root's argument from going
    /// negative, which would yield NaN.
    /// </summary>
    private static float Circ(float p) => 1 - MathF.Sqrt(MathF.Max(1 - p * p, 0));

    /// <summary>
    /// Times outside the duration stay at the nearer end: 3 of 2 seconds gives 1, so a late call
    /// returns offset + variation.
    /// </summary>
    public static float CalcProgress(float elapsed, float delay) => Math.Clamp(elapsed / delay, 0, 1);
    /// <summary>
    /// Counts in half durations, so 1 is the middle and 2 the end: 3 of 4 seconds gives 1.5.
    /// </summary>
    public static float CalcProgressInHalf(float elapsed, float delay) => Math.Clamp(elapsed / (delay * 0.5f), 0, 2);

    public static float Linear(float variation, float elapsed, float delay, float offset) => offset + variation * CalcProgress(elapsed, delay);
    public static float Swing(float variation, float elapsed, float delay, float offset) => QuadOut(variation, elapsed, delay, offset);

    public static float QuadIn(float variation, float elapsed, float delay, float offset) => In(Quad, variation, elapsed, delay, offset);
    public static float QuadOut(float variation, float elapsed, float delay, float offset) => Out(Quad, variation, elapsed, delay, offset);
    public static float QuadInOut(float variation, float elapsed, float delay, float offset) => InOut(Quad, variation, elapsed, delay, offset);
    public static float QuadOutIn(float variation, float elapsed, float delay, float offset) => OutIn(Quad, variation, elapsed, delay, offset);
    public static float SineIn(float variation, float elapsed, float delay, float offset) => In(Sine, variation, elapsed, delay, offset);
    public static float SineOut(float variation, float elapsed, float delay, float offset) => Out(Sine, variation, elapsed, delay, offset);
    public static float SineInOut(float variation, float elapsed, float delay, float offset) => InOut(Sine, variation, elapsed, delay, offset);
    public static float SineOutIn(float variation, float elapsed, float delay, float offset) => OutIn(Sine, variation, elapsed, delay, offset);
    public static float CubicIn(float variation, float elapsed, float delay, float offset) => In(Cubic, variation, elapsed, delay, offset);
    public static float CubicOut(float variation, float elapsed, float delay, float offset) => Out(Cubic, variation, elapsed, delay, offset);
    public static float CubicInOut(float variation, float elapsed, float delay, float offset) => InOut(Cubic, variation, elapsed, delay, offset);
    public static float CubicOutIn(float variation, float elapsed, float delay, float offset) => OutIn(Cubic, variation, elapsed, delay, offset);
    public static float QuartIn(float variation, float elapsed, float delay, float offset) => In(Quart, variation, elapsed, delay, offset);
    public static float QuartOut(float variation, float elapsed, float delay, float offset) => Out(Quart, variation, elapsed, delay, offset);
    public static float QuartInOut(float variation, float elapsed, float delay, float offset) => InOut(Quart, variation, elapsed, delay, offset);
    public static float QuartOutIn(float variation, float elapsed, float delay, float offset) => OutIn(Quart, variation, elapsed, delay, offset);
    public static float QuintIn(float variation, float elapsed, float delay, float offset) => In(Quint, variation, elapsed, delay, offset);
    public static float QuintOut(float variation, float elapsed, float delay, float offset) => Out(Quint, variation, elapsed, delay, offset);
    public static float QuintInOut(float variation, float elapsed, float delay, float offset) => InOut(Quint, variation, elapsed, delay, offset);
    public static float QuintOutIn(float variation, float elapsed, float delay, float offset) => OutIn(Quint, variation, elapsed, delay, offset);
    public static float ExpoIn(float variation, float elapsed, float delay, float offset) => In(Expo, variation, elapsed, delay, offset);
    public static float ExpoOut(float variation, float elapsed, float delay, float offset) => Out(Expo, variation, elapsed, delay, offset);
    public static float ExpoInOut(float variation, float elapsed, float delay, float offset) => InOut(Expo, variation, elapsed, delay, offset);
    public static float ExpoOutIn(float variation, float elapsed, float delay, float offset) => OutIn(Expo, variation, elapsed, delay, offset);
    public static float CircIn(float variation, float elapsed, float delay, float offset) => In(Circ, variation, elapsed, delay, offset);
    public static float CircOut(float variation, float elapsed, float delay, float offset) => Out(Circ, variation, elapsed, delay, offset);
    public static float CircInOut(float variation, float elapsed, float delay, float offset) => InOut(Circ, variation, elapsed, delay, offset);
    public static float CircOutIn(float variation, float elapsed, float delay, float offset) => OutIn(Circ, variation, elapsed, delay, offset);

    /// <summary>
    /// CubicIn(10, 1, 2, 5) has progress 0.5, shape 0.125 and so returns 6.25.
    /// </summary>
    private static float In(Func<float, float> shape, float variation, float elapsed, float delay, float offset) =>
        offset + variation * shape(CalcProgress(elapsed, delay));

    /// <summary>
    /// Reads the shape from its end and flips the result, so a slow start becomes a slow finish.
    /// QuadOut(10, 1, 4, 5) has progress 0.25, shape(0.75) = 0.5625, and returns 5 + 10 * 0.4375 =
    /// 9.375.
    /// </summary>
    private static float Out(Func<float, float> shape, float variation, float elapsed, float delay, float offset) =>
        offset + variation * (1 - shape(1 - CalcProgress(elapsed, delay)));

    private static float InOut(Func<float, float> shape, float variation, float elapsed, float delay, float offset)
    {
        float e = CalcProgressInHalf(elapsed, delay);
        // The bracket runs from 0 to 2, hence the factor 0.5. The second half is the first turned
        // about the midpoint: QuadInOut(10, 3, 4, 0) has e = 1.5, 2 - shape(0.5) = 1.75, and
        // returns 8.75.
        return offset + variation * 0.5f * (e < 1 ? shape(e) : 2 - shape(2 - e));
    }

    private static float OutIn(Func<float, float> shape, float variation, float elapsed, float delay, float offset)
    {
        float e = CalcProgressInHalf(elapsed, delay);
        // Here the shape's flat start lies at the middle, so the curve slows there and speeds up
        // again. With Quad, variation 10, delay 4 and offset 0, second 1 gives 5 * 0.75 = 3.75 and
        // second 3 gives 5 * 1.25 = 6.25.
        return offset + variation * 0.5f * (e < 1 ? 1 - shape(1 - e) : 1 + shape(e - 1));
    }
}
