using System.Numerics;
using Windage.Engine.Input;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>What of the interface lies under a point of the screen, and pressing it as a finger does.</summary>
public static class UiTouch
{
    /// <summary>The front-most object that takes touches there; pixels from the bottom left.</summary>
    public static SceneObject? At(Vector2 pixels, Canvas? only = null) => Search(pixels, only, null);

    /// <summary>All of them, front to back, into the caller's list.</summary>
    public static void AllAt(Vector2 pixels, List<SceneObject> found, Canvas? only = null) => Search(pixels, only, found);

    /// <summary>
    /// Presses and lifts a finger at the object's middle, over two steps of the world. False, and nothing pressed, when something
    /// else covers it there or it lies outside the screen: a test that clicks this way sees what a player sees.
    /// </summary>
    public static bool Tap(SceneObject thing)
    {
        if (Reach(thing) is not { } point)
            return false;
        Tap(point);
        return true;
    }

    /// <summary>Where a finger would press it; none when something else covers it there, it lies outside the screen, can't be seen or has only just come by itself.</summary>
    public static Vector2? Reach(SceneObject? thing)
    {
        if (!thing || !thing.ActiveInTree || thing.Rect is not { } rect || UiGroup.IsUnread(thing) || UiGroup.IsUnseen(thing))
            return null;
        Vector2 point = rect.ScreenPoint;
        bool outside = point.X < 0 || point.Y < 0 || point.X > Screen.Width || point.Y > Screen.Height;
        return outside || !IsWithin(At(point), thing) ? null : point;
    }

    /// <summary>The same for an object by its path from the scene's roots, such as "Canvas/Card/Claim".</summary>
    public static bool Tap(string path) => World.Current.Scenes.Find(path) is { } thing && Tap(thing);

    /// <summary>Presses and lifts a finger at a point of the screen, over two steps of the world.</summary>
    public static void Tap(Vector2 pixels)
    {
        World world = World.Current;
        TouchState touches = world.Shared<TouchState>();
        touches.Feed(0, pixels, TouchPhase.Began);
        world.Step();
        touches.Feed(0, pixels, TouchPhase.Ended);
        world.Step();
    }

    internal static bool IsWithin(SceneObject? thing, SceneObject? root)
    {
        for (SceneObject? at = thing; at; at = at.Parent)
            if (ReferenceEquals(at, root))
                return true;
        return false;
    }

    private static SceneObject? Search(Vector2 pixels, Canvas? only, List<SceneObject>? all)
    {
        UiLayout layout = UiLayout.Of(World.Current);
        layout.Flush();
        for (int i = layout.Canvases.Count - 1; i >= 0; i--)
        {
            Canvas canvas = layout.Canvases[i];
            if (only && canvas != only)
                continue;
            if (Search(canvas.Rect, canvas.PoseOnScreen, pixels, new Reached(true, false), all) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>What the groups above leave of a touch.</summary>
    private readonly record struct Reached(bool Blocks, bool ControlsOnly);

    private static SceneObject? Search(UiRect rect, in Matrix4x4 pose, Vector2 pixels, Reached reach, List<SceneObject>? all)
    {
        if (rect.Group is { Enabled: true } group)
            reach = new Reached(reach.Blocks && group.BlocksTouches, reach.ControlsOnly || group.Through);
        if (!reach.Blocks)
            return null;
        bool inside = rect.Holds(pose, pixels);
        if (!inside && rect.Mask is { Enabled: true })
            return null;
        for (int i = rect.Object.ChildCount - 1; i >= 0; i--)
        {
            // A canvas within a canvas has been asked already.
            if (rect.Object.Child(i) is not { Active: true, Rect: { Canvas: null } child })
                continue;
            if (Search(child, child.PoseIn(pose), pixels, reach, all) is { } found)
                return found;
        }
        bool takes = rect.Control is { Enabled: true } || !reach.ControlsOnly && rect.Graphic is { Enabled: true, TakesTouches: true };
        if (!inside || !takes)
            return null;
        all?.Add(rect.Object);
        return all is null ? rect.Object : null;
    }
}
