namespace Windage.Core.Singletons;

/// <summary>A component of which there is one: found in the scene, else made on an object of its own. A second one is destroyed with its object.</summary>
public abstract class BehaviourSingleton<T> : Component where T : BehaviourSingleton<T>, new()
{
    private static readonly PerGame<T?> Slot = new(() => null);

    public static T Instance => Instance_noneCreate is { } known ? known : new SceneObject($"_{typeof(T).Name}").Add<T>();

    /// <summary>The one in use, else one found in a loaded scene, else none.</summary>
    public static T? Instance_noneCreate
    {
        get
        {
            if (!Slot.Value)
                Slot.Value = World.Current.Scenes.FindComponent<T>();
            return Slot.Value ? Slot.Value : null;
        }
    }

    protected sealed override void OnCreated()
    {
        if (!Slot.Value)
            Slot.Value = (T)this;
        if (Slot.Value == this)
            OnAwake();
        else
            Object.DestroyNow();
    }

    /// <summary>Runs once, and only for the one that stays.</summary>
    protected virtual void OnAwake() { }

    /// <summary>Outlives every scene, below the start-up object where there is one.</summary>
    protected void StayWithStartUpObject()
    {
        if (World.Current.Scenes.FindTagged("Global") is { } global)
            Object.SetParent(global);
        else
            Object.SurviveLoads();
    }
}
