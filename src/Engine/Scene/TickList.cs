namespace Windage.Engine.Scene;

/// <summary>Components that want one kind of call each frame, in the order in which they were enabled. Changes during a run are safe.</summary>
internal sealed class TickList
{
    private readonly List<Component> members = [];
    private readonly HashSet<Component> known = [];

    public void Add(Component component)
    {
        if (known.Add(component))
            members.Add(component);
    }

    public void Run(World world, Action<Component> call)
    {
        int count = members.Count, kept = 0;
        for (int i = 0; i < count; i++)
        {
            Component component = members[i];
            if (!component.Listening || component.IsDestroyed)
            {
                known.Remove(component);
                continue;
            }
            members[kept++] = component;
            if (component.Stage == Stage.Started)
                world.Guard(component, call);
        }
        if (kept < count)
            members.RemoveRange(kept, count - kept);
    }
}
