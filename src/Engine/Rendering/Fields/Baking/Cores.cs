namespace Windage.Engine.Rendering.Fields.Baking;

/// <summary>Shares work out among the processor's cores.</summary>
internal static class Cores
{
    /// <summary>One from each, in their order. The runtime's own "AsParallel" keeps a library in memory for as long as the game runs.</summary>
    public static R[] Make<T, R>(IReadOnlyList<T> sources, Func<T, R> make)
    {
        R[] made = new R[sources.Count];
        Parallel.For(0, made.Length, i => made[i] = make(sources[i]));
        return made;
    }
}
