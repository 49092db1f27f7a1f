using Windage.Engine.Input;

namespace Windage.Core.Tools;

/// <summary>Helpers for the scene tree, for touches on the interface, and for the names by which tables and clips refer to resources.</summary>
public static class SceneUtils
{
    /// <summary>The start itself or the first below it of that exact name, depth first.</summary>
    public static SceneObject? FindChild(SceneObject? start, string? name) =>
        !start || string.IsNullOrEmpty(name) ? null : start.Name == name ? start : start.FindDeep(name);

    /// <summary>Adds all of that name; nothing is looked for below a match.</summary>
    public static void FindChilds(SceneObject start, string? name, List<SceneObject> found)
    {
        if (!string.IsNullOrEmpty(name))
            Collect(start, name, static (o, n) => o.Name == n, found);
    }

    /// <summary>Adds all on that layer; nothing is looked for below a match.</summary>
    public static void FindChildren(SceneObject start, int layer, List<SceneObject> found) => Collect(start, layer, static (o, l) => o.Layer == l, found);

    public static void DeleteChild(SceneObject start, string? name)
    {
        List<SceneObject> found = [];
        FindChilds(start, name, found);
        foreach (SceneObject match in found)
            match.Destroy();
    }

    public static void SafeDestroy(SceneObject? thing)
    {
        if (thing)
            thing.Destroy();
    }

    /// <summary>Keeps the local pose under the new parent, and takes over its layer for all that is active.</summary>
    public static void AddChild(SceneObject? child, SceneObject? parent, bool inheritLayer = true)
    {
        if (!child || !parent)
            return;
        child.SetParent(parent, keepWorld: false);
        if (!inheritLayer)
            return;
        child.Layer = parent.Layer;
        SetActiveLayer(child, parent.Layer);
    }

    /// <summary>Adds the topmost T of each branch below the start.</summary>
    public static void GetCompDeepTop<T>(SceneObject start, List<T> found) where T : class
    {
        foreach (SceneObject child in start.Children)
        {
            if (child.Get<T>() is { } component)
                found.Add(component);
            else
                GetCompDeepTop(child, found);
        }
    }

    /// <summary>Every T of the object's whole tree, except on its root.</summary>
    public static List<T> GetCompNoRoot<T>(SceneObject thing) where T : class
    {
        List<T> found = [];
        foreach (SceneObject child in thing.Root.Children)
            child.GetAllInChildren(found);
        return found;
    }

    // ---- what of the interface lies under the first touch

    /// <summary>Anything but objects of that tag.</summary>
    public static bool IsPointerOverUIObject(string exceptedTag = "") => AnyUnderTouch(exceptedTag, static (hit, tag) => tag.Length == 0 || hit.Tag != tag);

    public static bool IsPointerOverUIObject(Canvas canvas, Vector2 pixels) => UiTouch.At(pixels, canvas) is not null;

    public static bool IsTouchTaggedUI(string tag) => tag.Length > 0 && AnyUnderTouch(tag, static (hit, tag) => hit.Tag == tag);

    public static bool IsTouchNameedUI(string name) => name.Length > 0 && AnyUnderTouch(name, static (hit, name) => hit.Name == name);

    // Reused, since this is asked in every frame of a drag.
    private static readonly PerGame<List<SceneObject>> UnderTouch = new(() => []);

    private static bool AnyUnderTouch(string text, Func<SceneObject, string, bool> isWanted)
    {
        if (Touches.Count == 0)
            return false;
        List<SceneObject> hits = UnderTouch;
        UiTouch.AllAt(Touches.Get(0).Position, hits);
        bool isAny = false;
        foreach (SceneObject hit in hits)
            isAny |= isWanted(hit, text);
        // A panel that goes must not stay in memory for it.
        hits.Clear();
        return isAny;
    }

    // ---- sizes

    public static void Set_Size(SceneObject? thing, float width, float height)
    {
        if (thing && thing.Rect is { } rect)
            rect.SizeDelta = new Vector2(width, height);
    }

    public static void Set_Height(SceneObject? thing, float height)
    {
        if (thing && thing.Rect is { } rect)
            rect.SizeDelta = rect.SizeDelta with { Y = height };
    }

    public static void Set_Width(SceneObject? thing, float width)
    {
        if (thing && thing.Rect is { } rect)
            rect.SizeDelta = rect.SizeDelta with { X = width };
    }

    /// <summary>Announces a change of scene, to the music among others.</summary>
    public static void JumpToScene(GamePlayFSM? gameplay, string cur, string target)
    {
        if (gameplay is not null && target.Length > 0)
            gameplay.handleStateChg(new StateParam<GameState> { obj = new LevelChanged(cur, target) }, GameState.LevelChanged);
    }

    /// <summary>"a/b/c.ab" is "c".</summary>
    public static string getAssetName(string path) => path[(path.LastIndexOf('/') + 1)..].Replace(".ab", "");

    /// <summary>Empty, or "none" in any letter case.</summary>
    public static bool isNullOrEmprty(string? text) => string.IsNullOrEmpty(text) || text.Equals("none", StringComparison.OrdinalIgnoreCase);

    /// <summary>As many of the three numbers as can be read; the others are 0.</summary>
    public static Vector3 toVec3(string? text) => Utils.ReadVector(text, out _, ',');

    /// <summary>What stands behind the separator; none unless there is exactly one.</summary>
    public static string? findAssetName(string text, char separator) => text.Split(separator) is [_, var name] ? name : null;

    /// <summary>What stands before the separator; none unless there is exactly one.</summary>
    public static string? findDefaultHandle(string text, char separator) => text.Split(separator) is [var handle, _] ? handle : null;

    private static void Collect<T>(SceneObject at, T wanted, Func<SceneObject, T, bool> matches, List<SceneObject> found)
    {
        if (matches(at, wanted))
        {
            found.Add(at);
            return;
        }
        foreach (SceneObject child in at.Children)
            Collect(child, wanted, matches, found);
    }

    private static void SetActiveLayer(SceneObject at, int layer)
    {
        if (!at.Active)
            return;
        at.Layer = layer;
        foreach (SceneObject child in at.Children)
            SetActiveLayer(child, layer);
    }
}
