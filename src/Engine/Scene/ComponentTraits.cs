/*
 * Finds by reflection which Component callbacks a class overrides and which components it
 * requires. Of keeps one result per type, so later instances skip the reflection. Component.Attach
 * stores it, and SceneObject.Add reads Needed to add what is missing.
 */
using System.Collections.Concurrent;
using System.Reflection;
using Windage.Engine.Assets;

namespace Windage.Engine.Scene;

/// <summary>Which calls a component class overrides, found once a class, so that empty ticks cost nothing.</summary>
internal sealed class ComponentTraits
{
    private static readonly ConcurrentDictionary<Type, ComponentTraits> Known = new();

    public readonly bool Starts, FixedTicks, Ticks, LateTicks, SeesChildren, SeesTriggers, SeesContacts;

    /// <summary>Added before it when missing.</summary>
    public readonly Type[] Needed;

    private ComponentTraits(Type type)
    {
        // Passing true also collects requirements declared on base classes.
        Needed = [.. type.GetCustomAttributes<RequiresAttribute>(true).Select(r => r.Component)];
        Starts = Overrides(nameof(Component.OnStart));
        FixedTicks = Overrides(nameof(Component.FixedTick));
        Ticks = Overrides(nameof(Component.Tick));
        LateTicks = Overrides(nameof(Component.LateTick));
        SeesChildren = Overrides(nameof(Component.OnChildrenChanged));
        SeesTriggers = Overrides(nameof(Component.OnTriggerEnter)) || Overrides(nameof(Component.OnTriggerExit));
        SeesContacts = Overrides(nameof(Component.OnContact));

        // Lookup finds the most derived version, so an override in an intermediate base class
        // counts too; only an untouched method still reports Component as its declarer.
        bool Overrides(string method) =>
            type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public)!.DeclaringType != typeof(Component);
    }

    public static ComponentTraits Of(Type type) => Known.GetOrAdd(type, static t => new ComponentTraits(t));
}
