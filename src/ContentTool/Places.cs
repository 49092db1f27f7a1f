using Windage.Engine.Assets;
using Windage.Engine.Navigation;

namespace Windage.ContentTool;

/// <summary>Where on the ground of a landscape something stands that is seen from the shooter's place.</summary>
internal static class Places
{
    private const float UnitsPerMetre = 5;

    /// <param name="spots">Degrees and metres by turns.</param>
    public static void Print(string scene, float[] spots)
    {
        if (Resources.Load<Template>($"Scenes/{scene}") is not { } template)
            return;
        template.Instantiate();
        for (int i = 0; i + 1 < spots.Length; i += 2)
        {
            var (sin, cos) = MathF.SinCos(spots[i] * MathF.PI / 180);
            var (x, z) = (sin * spots[i + 1] * UnitsPerMetre, cos * spots[i + 1] * UnitsPerMetre);
            Console.WriteLine($"{x:0.#};{Ground.Current!.HeightAt(x, z):0.#};{z:0.#}{(Ground.Current.IsWalkable(x, z) ? "" : "   nobody can stand there")}");
        }
    }
}
