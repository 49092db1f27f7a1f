namespace Windage.Ui.Menus;

/// <summary>Screens of features that are off, and so need not be there.</summary>
internal static class OptionalScreens
{
    public static bool Has(string path) => Resources.Exists<Template>(path);

    /// <summary>None when there is no such screen.</summary>
    public static SceneObject? Make(string path) => Has(path) ? Resources.Load<Template>(path)?.Instantiate() : null;
}
