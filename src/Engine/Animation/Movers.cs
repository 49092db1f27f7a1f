using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>The enabled components of one kind that move every frame. What they call may switch any of them on and off.</summary>
internal abstract class Movers(Action<Component> advance) : IAnimatePhase
{
    private readonly List<Component> members = [];
    private int at;

    public void Add(Component member) => members.Add(member);

    public void Remove(Component member)
    {
        int index = members.IndexOf(member);
        members.RemoveAt(index);
        // The rest moves up, and none of it may miss its turn.
        if (index <= at)
            at--;
    }

    public void Animate()
    {
        for (at = 0; at < members.Count; at++)
            members[at].Object.World.Guard(members[at], advance);
    }
}
