namespace Windage.DevTools.Scenes;

/// <summary>Something that is called to the middle, perhaps after it was destroyed.</summary>
public sealed class PluginDestoryObject : Component
{
    private SceneObject trans = null!;

    protected override void OnCreated() => trans = Object;

    /// <summary>A thing that is gone isn't touched.</summary>
    public string restoreTrans()
    {
        if (!trans)
        {
            Log.Warn($"{trans} was called");
            return "is gone and stays where it was";
        }
        trans.Position = new Vector3(0, 1, 0);
        return "came";
    }
}
