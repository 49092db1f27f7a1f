using System.Collections;

namespace Windage.Core.Timing;

/// <summary>Runs routines that end with the next scene load, additive ones included.</summary>
public sealed class RoutineInvoker : PersistentSingleton<RoutineInvoker>
{
    public static Routine Execute(IEnumerator routine) => instance.StartRoutine(routine);

    protected override void OnCreated() => Object.World.Scenes.SceneLoaded += StopAll;

    protected override void OnDestroyed() => Object.World.Scenes.SceneLoaded -= StopAll;

    private void StopAll(LoadedScene scene, bool additive) => StopRoutines();
}
