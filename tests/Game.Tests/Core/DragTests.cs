/*
 * Checks how DragProcessor turns touches into start, move and end calls. Touch feeds one finger's
 * state and steps the world once, and the handlers from Listen write each call with its x into a
 * shared list, so a test compares the order as well as the places.
 */
using Windage.Engine.Input;

namespace Windage.Tests.Core;

public sealed class DragTests : GameTest
{
    private readonly List<string> heard = [];
    private readonly TouchState touches;

    public DragTests()
    {
        new SceneObject().Add<DragProcessor>();
        touches = World.Shared<TouchState>();
        Listen();
    }

    /// <summary>
    /// Called again after ClearAll, so that silence afterwards means the drag is gone and not
    /// merely that nobody listens.
    /// </summary>
    private void Listen()
    {
        DragProcessor.OnDragStart += at => heard.Add($"start {at.X}");
        DragProcessor.OnDragging += at => heard.Add($"at {at.X}");
        DragProcessor.OnDragEnd += at =>
        {
            heard.Add($"end {at.X}");
            return MoveEndStatus.None;
        };
        DragProcessor.IsActivated = true;
    }

    private void Touch(float x, TouchPhase phase)
    {
        touches.Feed(0, new Vector2(x, 9), phase);
        World.Step();
    }

    /// <summary>
    /// A step without new input repeats the last place. The drag ends at 20, not at the 30 where
    /// the finger was lifted, and a touch that never moves still gives a start and an end.
    /// </summary>
    [Fact]
    public void ADragStartsMovesAndEndsWhereItWasLastSeen()
    {
        Touch(10, TouchPhase.Began);
        Touch(20, TouchPhase.Moved);
        World.Step();
        Touch(30, TouchPhase.Ended);
        Touch(50, TouchPhase.Began);
        Touch(50, TouchPhase.Ended);
        World.Step(3);
        Assert.Equal(["start 10", "at 20", "at 20", "end 20", "start 50", "end 50"], heard);
    }

    [Fact]
    public void ADragNeverRunsOnIntoTheNextBattle()
    {
        Touch(10, TouchPhase.Began);
        DragProcessor.ClearAll();
        Listen();
        Touch(20, TouchPhase.Moved);
        Touch(20, TouchPhase.Ended);
        Assert.Equal(["start 10"], heard);
    }

    [Fact]
    public void WhoOnlyLooksOnDragsNothing()
    {
        DragProcessor.IsWatchMode = true;
        Touch(10, TouchPhase.Began);
        Touch(20, TouchPhase.Moved);
        // The finger is still down when watching ends, and that must not start a drag late.
        DragProcessor.IsWatchMode = false;
        World.Step();
        Assert.Empty(heard);
    }
}
