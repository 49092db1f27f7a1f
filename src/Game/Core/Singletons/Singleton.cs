namespace Windage.Core.Singletons;

/// <summary>A plain object of which a running game has one, made on first use: a manager derives from this and is reached as <c>Instance</c>.</summary>
public abstract class Singleton<T> where T : class, new()
{
    public static T Instance => World.Current.Shared<T>();
}
