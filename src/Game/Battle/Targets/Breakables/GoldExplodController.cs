using Windage.Engine.Navigation;

namespace Windage.Battle.Targets.Breakables;

/// <summary>Lays the glitter of a burst of gold on the ground below it, however high it happens.</summary>
public sealed class GoldExplodController : Component
{
    [Child] public SceneObject goldCollison { get; set; } = null!;

    protected override void OnStart()
    {
        Vector3 above = goldCollison.Position;
        goldCollison.Position = Ground.Current?.At(above.X, above.Z) ?? above with { Y = 0 };
    }
}
