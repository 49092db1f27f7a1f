namespace Windage.Core.Singletons;

/// <summary>A component that a scene brings along: the first to wake is the one in use, a second is taken off its object. Never made by being asked for.</summary>
public abstract class SingleClass<T> : Component where T : SingleClass<T>
{
    private static readonly PerGame<T?> Slot = new(() => null);

    public static T? Instance
    {
        get => Slot.Value ? Slot.Value : null;
        set => Slot.Value = value;
    }

    protected override void OnCreated()
    {
        if (Instance is null)
            Instance = (T)this;
        else if (Instance != this)
            Object.Remove(this);
    }

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(Slot.Value, this))
            Instance = null;
    }
}
