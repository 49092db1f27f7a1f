namespace Windage.Battle.Shooter.Weapons;

/// <summary>Loads equipment from a bundle of its own. Models carry their paint, so another skin is another model.</summary>
public class EquipLoader
{
    protected string asset_file_path { get; private set; } = "";
    protected string asset_name { get; private set; } = "";

    public void init(string name, EquipType type) => (asset_file_path, asset_name) = (EquipTemplateLoader.pathGenerator[type].assetPath(name), name);

    /// <summary>Over frames; the callback gets the copy, if there is one.</summary>
    public void loadAsync(SceneObject? parent, Action<SceneObject>? done)
    {
        if (asset_file_path.Length == 0)
            return;
        string name = asset_name;
        ResLoaderMgr.Instance.LoadAssetsAsync<Template>(asset_file_path, [name], found =>
        {
            if (Place(found, name, parent) is { } made)
                done?.Invoke(made);
        });
    }

    public virtual SceneObject? loadSync(SceneObject? parent) =>
        asset_file_path.Length == 0 ? null : Place(ResLoaderMgr.Instance.LoadAssets<Template>(asset_file_path, asset_name), asset_name, parent);

    private static SceneObject? Place(Template?[] found, string name, SceneObject? parent)
    {
        if (found is not [{ } template, ..])
            return null;
        SceneObject made = template.Instantiate();
        made.Name = name;
        SceneUtils.AddChild(made, parent);
        return made;
    }
}
