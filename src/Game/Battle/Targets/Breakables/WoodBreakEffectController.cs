/*
 * Creates the effect object from its template at the given point, scales it, starts its effect and
 * throws its planks; the object is destroyed two seconds later.
 */
namespace Windage.Battle.Targets.Breakables;

/// <summary>Splinters and planks that fly from a point, for things that have no pieces of their own.</summary>
public sealed class WoodBreakEffectController : Component
{
    private const string Effect = "Prefabs/Effect/WoodBreakEffect";
    private const float Lasts = 2;

    [Child("planks")] public LoosePieces planks { get; set; } = null!;

    public static void WoodBreakEffect(float defaultForce, Vector3 position, float woodScale)
    {
        if (Utils.CreateSceneObjectWithName(Effect, null, position) is not { } made)
            return;
        made.LocalScale = new Vector3(woodScale);
        made.Get<DelayDisable>()?.PlayEffOnly(needAutoStop: false);
        made.Get<WoodBreakEffectController>()?.Explode(defaultForce);
    }

    public void Explode(float force)
    {
        // Up and Aside keep their defaults: with force 100, chance draws 40 to 80 up and at most
        // 90 to either side.
        planks.Throw(new Scatter(Object, force) { Push = new Vector3(0, 0, force) });
        Object.Destroy(Lasts);
    }
}
