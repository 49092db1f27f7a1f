namespace Windage.Core.Singletons;

/// <summary>A <see cref="Singleton{T}"/> that holds data and can begin afresh.</summary>
public abstract class SingleDataClass<T> : Singleton<T> where T : class, new()
{
    /// <summary>Replaces the object in use with a fresh one.</summary>
    public void Destroy() => World.Current.Share(new T());
}
