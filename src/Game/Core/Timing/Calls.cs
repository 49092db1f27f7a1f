using System.Collections;

namespace Windage.Core.Timing;

/// <summary>The routines behind the delayed calls of <see cref="Game"/> and <see cref="GameRoutine"/>.</summary>
internal static class Calls
{
    public static IEnumerator After(Wait wait, Action? callback)
    {
        yield return wait;
        callback?.Invoke();
    }
}
