using Windage.Engine.Physics;
using Windage.Engine.Scene;

namespace Windage.Engine.Navigation;

/// <summary>Something that was put on the land: creatures go round the colliders of it.</summary>
public sealed class Barrier : Component
{
    private Ground? ground;
    private Bounds[] places = [];

    protected internal override void OnStart()
    {
        ground = Ground.Current;
        places = [.. Object.GetAllInChildren<Collider>().Select(static solid => solid.Bounds)];
        ground?.Barriers.AddRange(places);
    }

    protected internal override void OnDestroyed()
    {
        foreach (Bounds place in places)
            ground?.Barriers.Remove(place);
    }
}
