/*
 * Loads one piece of equipment as a template and puts a copy under a parent. Call init first: it
 * sets the path that LoadAsync reads. The path rules in pathGenerator are shared with EquipLoader.
 */
namespace Windage.Battle.Shooter.Weapons;

/// <summary>Loads hands, bows, arrows and crosshairs by name.</summary>
public class EquipTemplateLoader
{
    public static readonly IReadOnlyDictionary<EquipType, IEquipPath> pathGenerator = new Dictionary<EquipType, IEquipPath>
    {
        [EquipType.Arm] = new ArmPath(),
        [EquipType.Bow] = new BowPath(),
        [EquipType.Arrow] = new ArrowPath(),
        [EquipType.Crosshair] = new CrosshairPath(),
    };

    protected string mTemplatePath { get; private set; } = "";

    /// <summary>
    /// For example, "dot" with EquipType.Crosshair gives "Prefabs/Crosshairs/dot". A type without
    /// an entry in pathGenerator throws.
    /// </summary>
    public void init(string name, DetectHardware hardware, EquipType type) => mTemplatePath = pathGenerator[type].assetPath(name);

    public void skip(params string[] skinPaths) => throw new NotSupportedException("Do NOT SUPPORT CHANGE SKIN RIGHT NOW!");

    /// <summary>
    /// The path is read when this is called, so a later init does not redirect a load under way.
    /// The callback gets the copy once it has its parent.
    /// </summary>
    public Routine LoadAsync(SceneObject? parent, Action<SceneObject> done, Action? failed = null) =>
        ResLoaderMgr.Instance.LoadAsync<Template>(mTemplatePath, null, ResCacheMode.No_Cache | ResCacheMode.Template, null, template =>
        {
            SceneObject made = template.Instantiate();
            made.LocalPosition = System.Numerics.Vector3.Zero;
            SceneUtils.AddChild(made, parent);
            done(made);
        }, failed);
}
