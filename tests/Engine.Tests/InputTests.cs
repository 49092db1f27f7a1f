/*
 * Feeds raw touch and key events into the world's input state and checks what the frames make of
 * them. Several events may arrive between two steps; the state has to spread them over as many
 * frames as it takes for no press or release to be lost, while moves may be merged. Feed comes
 * first, then a step, and only then do Touches and Keys show the result.
 */
using System.Numerics;
using Windage.Engine.Input;
using Windage.Engine.Scene;
using static Windage.Engine.Input.TouchPhase;

namespace Windage.Engine.Tests;

public sealed class InputTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };
    private TouchState Fingers => world.Shared<TouchState>();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Steps once and writes the touches as text: id, phase and signed horizontal way, which is
    /// left out when zero. A finger moved by 10 reads "0Moved+10".
    /// </summary>
    private string Frame()
    {
        world.Step();
        return string.Join(' ', Touches.All.Select(t => $"{t.Id}{t.Phase}{(t.Delta.X == 0 ? "" : $"{t.Delta.X:+0;-0}")}"));
    }

    [Fact]
    public void ATouchGoesThroughItsPhasesByItself()
    {
        Fingers.Feed(0, new Vector2(10, 0), Began);
        Assert.Equal("0Began", Frame());
        Assert.Equal("0Stationary", Frame());
        Fingers.Feed(0, new Vector2(14, 0), Moved);
        Fingers.Feed(0, new Vector2(20, 0), Moved);
        Fingers.Feed(1, default, Began);
        // Two moves in one tick become one: from 10 by way of 14 to 20 is +10.
        Assert.Equal("0Moved+10 1Began", Frame());
        Fingers.Feed(0, new Vector2(17, 0), Ended);
        Assert.Equal("0Ended-3 1Stationary", Frame());
        Fingers.CancelAll();
        // Finger 0 has already ended, so only finger 1 is left to cancel.
        Assert.Equal("1Canceled", Frame());
        Assert.Equal("", Frame());
    }

    [Fact]
    public void TwoTapsWithinOneTickAreSeenWhole()
    {
        for (int tap = 0; tap < 2; tap++)
        {
            Fingers.Feed(0, new Vector2(10, 0), Began);
            Fingers.Feed(0, new Vector2(15, 0), Moved);
            Fingers.Feed(0, new Vector2(15, 0), Ended);
        }
        // Six events take four frames. The move merges into the end (15 - 10 = +5), but a begin
        // and an end never share a frame, nor does the second tap's begin with the first one's
        // end.
        Assert.Equal(["0Began", "0Ended+5", "0Began", "0Ended+5", ""], Enumerable.Range(0, 5).Select(_ => Frame()));
    }

    [Fact]
    public void WhoTurnsAwayRightAfterAPressHoldsNothing()
    {
        Fingers.Feed(0, default, Began);
        Frame();
        foreach (TouchPhase phase in (ReadOnlySpan<TouchPhase>)[Ended, Began])
            Fingers.Feed(0, default, phase);
        Assert.Equal("0Ended", Frame());
        Fingers.CancelAll();
        // The new press was still waiting when everything was cancelled. It is shown nevertheless
        // and cancelled one frame later, so each begin has its close.
        Assert.Equal(["0Began", "0Canceled", ""], Enumerable.Range(0, 3).Select(_ => Frame()));
    }

    [Fact]
    public void AKeyTappedWithinOneTickIsPressedAsOftenAsItWas()
    {
        KeyState keys = world.Shared<KeyState>();
        for (int tap = 0; tap < 2; tap++)
        {
            keys.Feed(Key.Space, true);
            keys.Feed(Key.Space, false);
        }
        // Two taps give two frames in which the key is both newly pressed and down, then one in
        // which it is neither.
        foreach (bool isPressed in (ReadOnlySpan<bool>)[true, true, false])
        {
            world.Step();
            Assert.Equal((isPressed, isPressed), (Keys.WasPressed(Key.Space), Keys.IsDown(Key.Space)));
        }
    }

    [Fact]
    public void ControlCountsForAKeyAfterWhichItWasLetGoInTheSameTick()
    {
        KeyState keys = world.Shared<KeyState>();
        keys.Feed(Key.Control, true);
        world.Step();
        keys.Feed(Key.S, true);
        keys.Feed(Key.S, false);
        keys.Feed(Key.Control, false);
        // S goes down while Control is held, and both are let go before the step. The first frame
        // must still show Control down beside the press of S, or a shortcut would be missed; the
        // release shows in the second.
        foreach (bool isDown in (ReadOnlySpan<bool>)[true, false])
        {
            world.Step();
            Assert.Equal((isDown, isDown), (Keys.WasPressed(Key.S), Keys.IsDown(Key.Control)));
        }
    }
}
