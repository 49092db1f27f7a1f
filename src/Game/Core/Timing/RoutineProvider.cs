namespace Windage.Core.Timing;

/// <summary>Hosts routines that must outlive the screen that started them, such as loads.</summary>
public sealed class RoutineProvider : BehaviourSingleton<RoutineProvider>
{
    protected override void OnAwake() => StayWithStartUpObject();
}
