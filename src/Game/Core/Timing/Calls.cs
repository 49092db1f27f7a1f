using System.Collections;

namespace Windage.Core.Timing;

internal static class Calls
{
    public static IEnumerator After(Wait wait, Action? callback)
    {
        yield return wait;
        callback?.Invoke();
    }
}
