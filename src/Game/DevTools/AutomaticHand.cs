/*
 * Replays timed gestures as touches: each tick measures real time since a gesture's start and
 * feeds its interpolated place to the shared touch state, with its list index as touch id.
 */
using Windage.Engine.Input;

namespace Windage.DevTools;

/// <summary>Touches the screen as the command line says.</summary>
public sealed class AutomaticHand : Component
{
    /// <summary>
    /// Indexes into Gestures, so reordering that list midway would mix up touches.
    /// </summary>
    private readonly HashSet<int> begun = [], lifted = [];

    [Hidden] public IReadOnlyList<Gesture> Gestures { get; set; } = [];

    protected override void Tick()
    {
        TouchState touches = World.Current.Shared<TouchState>();
        for (int i = 0; i < Gestures.Count; i++)
        {
            Gesture gesture = Gestures[i];
            float since = Time.Real - gesture.Time;
            if (since < 0 || lifted.Contains(i))
                continue;
            // Zero seconds means already at the end, without dividing by zero.
            float way = gesture.Seconds > 0 ? Math.Min(since / gesture.Seconds, 1) : 1;
            Vector2 place = Vector2.Lerp(gesture.From, gesture.To, way);
            place.Y = Screen.Height - place.Y;
            // One phase a tick: even a gesture of 0 seconds begins now and ends on a later tick.
            if (begun.Add(i))
                touches.Feed(i, place, TouchPhase.Began);
            else if (since <= gesture.Seconds)
                touches.Feed(i, place, TouchPhase.Moved);
            else if (lifted.Add(i))
                touches.Feed(i, place, TouchPhase.Ended);
        }
    }
}
