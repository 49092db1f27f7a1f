namespace Windage.Battle.Shooter.Arrows;

/// <summary>Loads what many projectiles are made from.</summary>
public sealed class ArrowLoader : EquipTemplateLoader
{
    private const string ScarAbPath = "Prefabs/Arrow/arrow_scar";

    public void LoadAsync(Action<Template> done, Action failed) => ResLoaderMgr.Instance.LoadAsync(mTemplatePath, done, failed);

    /// <summary>What they leave where they strike.</summary>
    public void loadScar(Action<Template> done, Action failed) => ResLoaderMgr.Instance.LoadAsync(ScarAbPath, done, failed);
}
