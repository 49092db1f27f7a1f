namespace Windage.Core;

/// <summary>A plain object of which a running game has one, made on first use: a manager derives from this and is reached as <c>Instance</c>.</summary>
public abstract class Singleton<T> where T : class, new()
{
    public static T Instance => World.Current.Shared<T>();

    /// <summary>Forgets the object in use: the next look finds a fresh one.</summary>
    public void Destroy() => World.Current.Share(new T());
}
