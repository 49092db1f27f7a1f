using System.Collections;

namespace Windage.Core.Timing;

/// <summary>Runs routines that end with the next scene load, additive ones included.</summary>
public static class RoutineInvoker
{
    public static Routine Execute(IEnumerator routine) => RoutineInvokerHolder.instance.StartRoutine(routine);
}

public sealed class RoutineInvokerHolder : PersistentSingleton<RoutineInvokerHolder>
{
    protected override void OnCreated() => Object.World.Scenes.SceneLoaded += StopAll;

    protected override void OnDestroyed() => Object.World.Scenes.SceneLoaded -= StopAll;

    private void StopAll(LoadedScene scene, bool additive) => StopRoutines();
}
