namespace Windage.Battle.Shooter.Weapons;

/// <summary>Loads bows from bundles, and says so when there is none.</summary>
public sealed class BowLoader : EquipLoader
{
    public override SceneObject? loadSync(SceneObject? parent)
    {
        SceneObject? made = base.loadSync(parent);
        if (made is null)
            Log.Error($"Android Load Bow AssetBundle Error.asset_file_path{(asset_file_path.Length > 0 ? asset_file_path : "null")};asset_names = {(asset_name.Length > 0 ? asset_name : "null")}");
        return made;
    }
}
