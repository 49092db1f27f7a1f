namespace Windage.Core.Pools;

/// <summary>A plain object that can begin anew.</summary>
public interface IReusedObj
{
    void Reset();
}

/// <summary>Keeps plain objects for their next use. One that comes back out has been reset.</summary>
/// <param name="initialBufferSize">How many stay when the pool is trimmed.</param>
public sealed class ReusedPool<T>(int initialBufferSize) where T : class, IReusedObj, new()
{
    private readonly Stack<T> idle = new(initialBufferSize);

    public int Count => idle.Count;

    public T New()
    {
        if (!idle.TryPop(out T? known))
            return new T();
        known.Reset();
        return known;
    }

    public void Store(T? obj)
    {
        if (obj is not null)
            idle.Push(obj);
    }

    /// <summary>Trims the pool to its intended size once it holds twice as many.</summary>
    public void AutoResize()
    {
        if (Count < 2 * initialBufferSize)
            return;
        while (Count > initialBufferSize)
            idle.Pop();
    }
}
