using System.Collections.Concurrent;
using System.Reflection;

namespace Windage.Engine.Scene;

/// <summary>Which calls a component class overrides, found once a class, so that empty ticks cost nothing.</summary>
internal sealed class ComponentTraits
{
    private static readonly ConcurrentDictionary<Type, ComponentTraits> Known = new();

    public readonly bool Starts, FixedTicks, Ticks, LateTicks, SeesChildren, SeesTriggers, SeesContacts;

    private ComponentTraits(Type type)
    {
        Starts = Overrides(nameof(Component.OnStart));
        FixedTicks = Overrides(nameof(Component.FixedTick));
        Ticks = Overrides(nameof(Component.Tick));
        LateTicks = Overrides(nameof(Component.LateTick));
        SeesChildren = Overrides(nameof(Component.OnChildrenChanged));
        SeesTriggers = Overrides(nameof(Component.OnTriggerEnter)) || Overrides(nameof(Component.OnTriggerExit));
        SeesContacts = Overrides(nameof(Component.OnContact));

        bool Overrides(string method) =>
            type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public)!.DeclaringType != typeof(Component);
    }

    public static ComponentTraits Of(Type type) => Known.GetOrAdd(type, static t => new ComponentTraits(t));
}
