namespace Windage.Tests;

/// <summary>Gives each test a fresh game whose first error ends it.</summary>
public abstract class GameTest : IDisposable
{
    protected World World { get; } = new(seed: 1) { ThrowFaults = true };

    /// <summary>Steps until it holds. Files are read and the worker is done before each step, however fast the test runs.</summary>
    protected bool Until(Func<bool> condition, float atMost = 30) => World.RunUntil(() =>
    {
        Resources.FinishLoads();
        AsyncTask.Instance.Finish();
        return condition();
    }, atMost);

    public virtual void Dispose()
    {
        World.Dispose();
        GC.SuppressFinalize(this);
    }
}
