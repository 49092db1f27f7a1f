/*
 * Ties a count-down to a scene object: once that object is gone, IsNormalWork turns false, and a
 * TimerSystem drops such an entry before advancing it.
 */
namespace Windage.Core.Timing;

/// <summary>A count-down that ends silently with the object it serves.</summary>
public sealed class SafeCallBackCountDown : CallBackCountDown
{
    public SafeCallBackCountDown(float timeLength, float IntervalTime, Action<float>? timerChangeCallback, Action? overCallback)
        : base(timeLength, IntervalTime, timerChangeCallback, overCallback) { }

    public SafeCallBackCountDown(float timeLength, float IntervalTime, Action<string>? timerChangeCallback, Action? overCallback)
        : base(timeLength, IntervalTime, timerChangeCallback, overCallback) { }

    /// <summary>Set right after construction.</summary>
    public SceneObject? executionObject { get; set; }

    /// <summary>
    /// The object is tested first, so the inherited condition is read only while it exists.
    /// </summary>
    public override bool IsNormalWork => executionObject && base.IsNormalWork;
}
