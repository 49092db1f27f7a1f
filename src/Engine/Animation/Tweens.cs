using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>The running tweens of a world, in the order in which they were made.</summary>
internal sealed class Tweens : IAnimatePhase
{
    private readonly List<Tween> running = [];

    public void Add(Tween tween) => running.Add(tween);

    public Tween? Find(int id)
    {
        foreach (Tween tween in running)
            if (tween.Id == id)
                return tween;
        return null;
    }

    public bool Any(SceneObject thing)
    {
        foreach (Tween tween in running)
            if (!tween.IsDone && ReferenceEquals(tween.Host, thing))
                return true;
        return false;
    }

    /// <summary>None cancels all.</summary>
    public void Cancel(SceneObject? thing)
    {
        foreach (Tween tween in running)
            if (thing is null || ReferenceEquals(tween.Host, thing))
                tween.Cancel();
    }

    public void Animate()
    {
        World world = World.Current;
        // Callbacks may start new ones; those wait for the next frame.
        int count = running.Count;
        for (int i = 0; i < count; i++)
        {
            Tween tween = running[i];
            try
            {
                tween.Step(world.Clock);
            }
            catch (Exception e)
            {
                tween.Cancel();
                world.Fault($"tween of '{tween.Host}'", e);
            }
        }
        running.RemoveAll(static t => t.IsDone);
    }
}
