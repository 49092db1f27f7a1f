namespace Windage.Tests;

/// <summary>Gives each test a fresh game whose first error ends it.</summary>
public abstract class GameTest : IDisposable
{
    protected World World { get; } = new(seed: 1) { ThrowFaults = true };

    public virtual void Dispose()
    {
        World.Dispose();
        GC.SuppressFinalize(this);
    }
}
