using System.Reflection;
using Windage.Engine.Scene;

namespace Windage.Engine.Assets;

/// <summary>Finds component classes by the names that templates use.</summary>
public static class ComponentNames
{
    private static readonly Lock Gate = new();
    private static Index index = new([]);
    private static int assembliesSeen;

    private sealed class Index
    {
        public readonly Dictionary<string, Type> ByClass = [], ByTag = [], ByElement = [], ByAttribute = [];

        public Index(IEnumerable<Type> components)
        {
            foreach (Type type in components)
            {
                ByClass.TryAdd(type.Name, type);
                foreach (TagAttribute tag in type.GetCustomAttributes<TagAttribute>(false))
                    ByTag[tag.Name] = type;
                foreach (ElementAttribute element in type.GetCustomAttributes<ElementAttribute>(false))
                    ByElement[element.Name] = type;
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

    private static Type? Look(Func<Index, Dictionary<string, Type>> names, string name) => names(Current()).GetValueOrDefault(name);

    private static Index Current()
    {
        // The game's assembly may come in after the engine's first look.
        Assembly[] assemblies = AppDomain.CurrentDomain.GetAssemblies();
        if (assemblies.Length != assembliesSeen)
        {
            lock (Gate)
            {
                index = new Index(assemblies
                    .Where(a => a.GetName().Name!.StartsWith("Windage", StringComparison.Ordinal))
                    .SelectMany(a => a.GetTypes())
                    .Where(t => t.IsSubclassOf(typeof(Component)) && !t.IsAbstract));
                assembliesSeen = assemblies.Length;
            }
        }
        return index;
    }
}

/// <summary>Components that are added before this one when they are missing.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class RequiresAttribute(Type component) : Attribute
{
    public Type Component { get; } = component;
}
