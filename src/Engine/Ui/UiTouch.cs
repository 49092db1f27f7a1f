using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>What of the interface lies under a point of the screen, and pressing it as a finger does.</summary>
public static class UiTouch
{
    /// <summary>The front-most object that takes touches there; pixels from the bottom left.</summary>
    public static SceneObject? At(Vector2 pixels, Canvas? only = null) => null;

    /// <summary>All of them, front to back, into the caller's list.</summary>
    public static void AllAt(Vector2 pixels, List<SceneObject> found, Canvas? only = null) { }

    /// <summary>
    /// Presses and lifts a finger at the object's middle, over two steps of the world. False, and nothing pressed, when something
    /// else covers it there or it lies outside the screen: a test that clicks this way sees what a player sees.
    /// </summary>
    public static bool Tap(SceneObject thing) => false;

    /// <summary>The same for an object by its path from the scene's roots, such as "Canvas/Card/Claim".</summary>
    public static bool Tap(string path) => World.Current.Scenes.Find(path) is { } thing && Tap(thing);
}
