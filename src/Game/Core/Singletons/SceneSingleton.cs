namespace Windage.Core.Singletons;

/// <summary>A component made on first use that ends with its scene; the next scene makes another.</summary>
public abstract class SceneSingleton<T> : Component where T : SceneSingleton<T>, new()
{
    private static readonly PerGame<T?> Slot = new(() => null);

    public static T instance => Slot.Value is { } known && known ? known : Slot.Value = new SceneObject(typeof(T).Name).Add<T>();
}
