/*
 * Keeps an index, made by reflection, from template names to component classes. Each lookup goes
 * through Current, which reuses the index until another assembly of ours has been loaded and then
 * builds a new one. The arrivals counter links the two: the load handler raises it, and an index
 * remembers the count that it was built under.
 */
using System.Reflection;
using Windage.Engine.Scene;

namespace Windage.Engine.Assets;

/// <summary>Finds component classes by the names that templates use.</summary>
public static class ComponentNames
{
    /// <summary>
    /// Held only while building; lookups in a current index take no lock.
    /// </summary>
    private static readonly Lock Gate = new();
    private static volatile Index? index;

    /// <summary>The game's assembly may come in after the engine's first look.</summary>
    private static int arrivals;

    /// <summary>
    /// The handler only counts; the next lookup does the scan.
    /// </summary>
    static ComponentNames() => AppDomain.CurrentDomain.AssemblyLoad += static (_, load) =>
    {
        if (IsOurs(load.LoadedAssembly))
            Interlocked.Increment(ref arrivals);
    };

    /// <summary>
    /// Filled in its constructor and not changed afterwards, so threads can read it side by side.
    /// </summary>
    private sealed class Index
    {
        /// <summary>
        /// Read before the assemblies are listed. If the count goes from 2 to 3 during the scan,
        /// this index keeps 2 and is replaced at the next lookup.
        /// </summary>
        public readonly int Arrivals = arrivals;
        public readonly Dictionary<string, Type> ByClass = [], ByTag = [], ByElement = [], ByAttribute = [];

        public Index()
        {
            IEnumerable<Type> types = AppDomain.CurrentDomain.GetAssemblies().Where(IsOurs).SelectMany(a => a.GetTypes());
            foreach (Type type in types.Where(t => t.IsSubclassOf(typeof(Component)) && !t.IsAbstract))
            {
                // Of two classes with the same short name the first found stays, while for tags
                // and elements the last one wins.
                ByClass.TryAdd(type.Name, type);
                foreach (TagAttribute tag in type.GetCustomAttributes<TagAttribute>(false))
                    ByTag[tag.Name] = type;
                foreach (ElementAttribute element in type.GetCustomAttributes<ElementAttribute>(false))
                    ByElement[element.Name] = type;
                // Only components of the engine's own assembly can be brought in by an attribute.
                if (type.Assembly == typeof(ComponentNames).Assembly)
                    foreach (Member member in Members.Of(type).All)
                        foreach (ShortAttribute s in member.Shorts)
                            if (s.Adds)
                                ByAttribute.TryAdd(s.Name, type);
            }
        }
    }

    public static Type? ByClass(string name) => Look(i => i.ByClass, name);
    public static Type? ByTag(string name) => Look(i => i.ByTag, name);
    public static Type? ByElement(string name) => Look(i => i.ByElement, name);

    /// <summary>The component that an attribute such as <c>btn</c> brings along.</summary>
    public static Type? ByAttribute(string name) => Look(i => i.ByAttribute, name);

    public static IEnumerable<Type> All => Current().ByClass.Values;

    /// <summary>
    /// Null for an unknown name; letter case counts.
    /// </summary>
    private static Type? Look(Func<Index, Dictionary<string, Type>> names, string name) => names(Current()).GetValueOrDefault(name);

    private static Index Current()
    {
        if (index is { } known && known.Arrivals == arrivals)
            return known;
        // Checked again inside, as another thread may have built it during the wait.
        lock (Gate)
            return index?.Arrivals == arrivals ? index : index = new Index();
    }

    /// <summary>
    /// An assembly whose name lacks this prefix is not searched for components.
    /// </summary>
    private static bool IsOurs(Assembly assembly) => assembly.GetName().Name!.StartsWith("Windage", StringComparison.Ordinal);
}

/// <summary>Components that are added before this one when they are missing.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class RequiresAttribute(Type component) : Attribute
{
    /// <summary>
    /// Blueprint also accepts a class derived from this one.
    /// </summary>
    public Type Component { get; } = component;
}
