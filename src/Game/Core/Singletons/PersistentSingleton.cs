/*
 * Hands out one component per game through a static getter that makes it when needed.
 */
namespace Windage.Core.Singletons;

/// <summary>A component made on first use that outlives every scene.</summary>
public abstract class PersistentSingleton<T> : Component where T : PersistentSingleton<T>, new()
{
    private static readonly PerGame<T?> Slot = new(() => null);

    public static T instance
    {
        get
        {
            // Nothing here clears the slot, so the second test turns down a component destroyed
            // since.
            if (Slot.Value is { } known && known)
                return known;
            T made = new SceneObject(typeof(T).Name).Add<T>();
            made.Object.SurviveLoads();
            return Slot.Value = made;
        }
    }
}
