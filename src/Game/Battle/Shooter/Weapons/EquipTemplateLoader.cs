using Windage.Engine.Assets;

namespace Windage.Battle.Shooter.Weapons;

/// <summary>Loads hands, bows, arrows and crosshairs by name.</summary>
public sealed class EquipTemplateLoader
{
    private string path = "";

    public static string pathGenerator(EquipType type) => type switch
    {
        EquipType.Arm => "Prefabs/Arm",
        EquipType.Bow => "Prefabs/Bow",
        EquipType.Arrow => "Prefabs/Arrow",
        _ => "Prefabs/Crosshairs",
    };

    public void init(string name, DetectHardware hardware, EquipType type) => path = $"{pathGenerator(type)}/{name}";

    public void skip(params string[] skinPaths) => throw new NotSupportedException("Do NOT SUPPORT CHANGE SKIN RIGHT NOW!");

    public Routine LoadAsync(SceneObject? parent, Action<SceneObject> done, Action? failed = null) =>
        ResLoaderMgr.Instance.LoadAsync<Template>(path, null, ResCacheMode.No_Cache | ResCacheMode.Template, null, template =>
        {
            SceneObject made = template.Instantiate();
            made.LocalPosition = System.Numerics.Vector3.Zero;
            SceneUtils.AddChild(made, parent);
            done(made);
        }, failed);
}
