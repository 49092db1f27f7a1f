using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>The enabled animators of a world.</summary>
internal sealed class Animators : IAnimatePhase
{
    private readonly List<Animator> members = [];

    /// <summary>Chance for looks only, so that they never change how a game goes.</summary>
    public Dice Dice { get; } = new(1);

    public void Add(Animator animator) => members.Add(animator);
    public void Remove(Animator animator) => members.Remove(animator);

    public void Animate()
    {
        World world = World.Current;
        float delta = world.Clock.Delta;
        if (delta <= 0)
            return;
        // Calls of clips may switch animators on and off.
        for (int i = 0; i < members.Count; i++)
        {
            try
            {
                members[i].Advance(delta);
            }
            catch (Exception e)
            {
                world.Fault($"animator of '{members[i].Object.PathFromRoot()}'", e);
            }
        }
    }
}
