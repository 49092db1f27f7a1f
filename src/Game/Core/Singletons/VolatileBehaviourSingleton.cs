namespace Windage.Core.Singletons;

/// <summary>A component that a scene brings along: the last to wake is the one in use. Never searched for and never made.</summary>
public abstract class VolatileBehaviourSingleton<T> : Component where T : VolatileBehaviourSingleton<T>
{
    private static readonly PerGame<T?> Slot = new(() => null);

    public static T? Instance_noneCreate => Slot.Value ? Slot.Value : null;

    protected sealed override void OnCreated()
    {
        Slot.Value = (T)this;
        OnAwaken();
    }

    protected sealed override void OnDestroyed()
    {
        if (ReferenceEquals(Slot.Value, this))
            Slot.Value = null;
        if (!Object.World.HasQuit)
            OnDestroyedInPlay();
    }

    protected virtual void OnAwaken() { }

    /// <summary>Not called when the program ends: what it would notify is being destroyed too.</summary>
    protected virtual void OnDestroyedInPlay() { }
}
