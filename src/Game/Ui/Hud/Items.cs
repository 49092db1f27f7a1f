namespace Windage.Ui.Hud;

/// <summary>The small things that the battle's panels are filled with: pictures by the names that tables give them, and pooled objects.</summary>
internal static class Items
{
    /// <summary>None for an empty name.</summary>
    public static Sprite? Icon(string? name) => string.IsNullOrEmpty(name) ? null : Resources.Load<Sprite>(name);

    /// <summary>One from the pool, at the middle of its parent or at its place in a row. None without its template.</summary>
    public static SceneObject? Take(string key, [Names<Template>] string path, SceneObject parent)
    {
        if (ObjectPool.Instance?.Pop(new PoolLabel(PoolType.UI_Game, key), path) is not { } made)
            return null;
        made.SetParentAndRest(parent);
        if (made.Rect is { } rect)
            rect.Anchored = Vector2.Zero;
        return made;
    }

    public static SceneObject? Take(UITag tag, SceneObject parent) => Take(tag.ToString(), GlobalConstans.uiPathDic[tag], parent);

    public static void GiveBack(SceneObject? thing) => ObjectPool.Instance?.Push(thing);
}
