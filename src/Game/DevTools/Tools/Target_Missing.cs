namespace Windage.DevTools.Tools;

/// <summary>A pack made for another version may name shaders that this one lacks: its things would not be seen.</summary>
public static class Target_Missing
{
    private const string Usual = "body";

    /// <summary>Gives those the usual shader, and tells which were missing.</summary>
    public static IReadOnlyCollection<string> MakeUpShader(SceneObject go)
    {
        SortedSet<string> missing = [];
        foreach (ModelRenderer shown in go.GetAllInChildren<ModelRenderer>(inactive: true))
            if (shown.Material is { } material && Resources.Content.Find(Resources.Content.Resolve($"shaders/{material.Shader}.glsl")) is null)
            {
                missing.Add(material.Shader);
                material.Shader = Usual;
            }
        return missing;
    }
}
