namespace Windage.DevTools.Tools;

/// <summary>Gives a landscape that came in a pack the shaders that it lacks: its things lie all over its scene.</summary>
public static class Field_Missing
{
    /// <summary>Tells which shaders were missing.</summary>
    public static IReadOnlyCollection<string> MakeUp(World world) => [.. world.Scenes.Active.Roots.SelectMany(Target_Missing.MakeUpShader).Distinct()];
}
