using Windage.Engine.Scene;

namespace Windage.Engine.Physics;

/// <summary>Tells one component which colliders come into its object's own and leave them, where either side is a trigger.</summary>
internal sealed class TriggerWatch(Component listener)
{
    private readonly List<Collider> own = [], inside = [], now = [];

    public Component Listener { get; } = listener;

    public void Look(PhysicsWorld space)
    {
        now.Clear();
        own.Clear();
        if (Listener.Object.Get<Body>() is { } body)
            body.Object.GetAllInChildren(own);
        else
            foreach (Component component in Listener.Object.Components)
                if (component is Collider collider)
                    own.Add(collider);
        foreach (Collider collider in own)
            if (collider.Listening)
                space.FindTouching(collider, now);

        for (int i = 0; i < now.Count; i++)
            if (!inside.Contains(now[i]))
                Tell(now[i], static (c, other) => c.OnTriggerEnter(other));
        for (int i = 0; i < inside.Count; i++)
            if (inside[i] && !now.Contains(inside[i]))
                Tell(inside[i], static (c, other) => c.OnTriggerExit(other));
        inside.Clear();
        inside.AddRange(now);
    }

    private void Tell(Collider other, Action<Component, Collider> call)
    {
        if (Listener.Listening)
            Listener.Object.World.Guard(Listener, c => call(c, other));
    }
}
