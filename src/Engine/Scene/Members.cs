using System.Collections.Concurrent;
using System.Reflection;

namespace Windage.Engine.Scene;

/// <summary>Not for templates, clips or copies: state that a component keeps for itself.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class HiddenAttribute : Attribute;

/// <summary>
/// A short name of a member in templates, such as <c>s</c> for a sprite. With <see cref="Adds"/> the attribute brings its component along.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field, AllowMultiple = true)]
public sealed class ShortAttribute(string name) : Attribute
{
    public string Name { get; } = name;
    public bool Adds { get; init; }
}

/// <summary>The element that stands for this component in templates, such as <c>img</c>.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class TagAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>Filled at creation with the child of the member's name, or at the given path: an object, or a component on it.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class ChildAttribute(string path = "") : Attribute
{
    public string Path { get; } = path;

    /// <summary>Missing is not a mistake.</summary>
    public bool Optional { get; init; }
}

/// <summary>One public field or property that templates set, clips move and copies carry over.</summary>
public sealed class Member
{
    private readonly FieldInfo? field;
    private readonly PropertyInfo? property;

    internal Member(MemberInfo info)
    {
        (field, property) = (info as FieldInfo, info as PropertyInfo);
        Name = info.Name;
        Type = field?.FieldType ?? property!.PropertyType;
        Info = info;
        Child = info.GetCustomAttribute<ChildAttribute>();
        Shorts = [.. info.GetCustomAttributes<ShortAttribute>()];
    }

    public string Name { get; }
    public Type Type { get; }
    public MemberInfo Info { get; }
    public ChildAttribute? Child { get; }
    public IReadOnlyList<ShortAttribute> Shorts { get; }

    public object? Get(object owner) => field is not null ? field.GetValue(owner) : property!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (field is not null)
            field.SetValue(owner, value);
        else
            property!.SetValue(owner, value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    /// <summary>A delegate that writes without boxing, for whoever writes every frame.</summary>
    public Action<T> Setter<T>(object owner)
    {
        if (property?.SetMethod is { } set && property.PropertyType == typeof(T))
            return set.CreateDelegate<Action<T>>(owner);
        return value => Set(owner, value);
    }
}

/// <summary>The members of a class that content may name, letter case ignored.</summary>
public sealed class Members
{
    private static readonly ConcurrentDictionary<Type, Members> Known = new();
    private readonly Dictionary<string, Member> byName = new(StringComparer.OrdinalIgnoreCase);

    private Members(Type type)
    {
        List<Member> all = [];
        for (Type? at = type; at is not null && at != typeof(EngineObject) && at != typeof(object); at = at.BaseType)
        {
            const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
            foreach (FieldInfo field in at.GetFields(own))
                if (!field.IsInitOnly && Allowed(field))
                    all.Add(new Member(field));
            foreach (PropertyInfo property in at.GetProperties(own))
                if (property.SetMethod is { IsPublic: true } && property.GetMethod is { IsPublic: true }
                    && property.GetIndexParameters().Length == 0 && Allowed(property))
                    all.Add(new Member(property));
        }
        All = all;
        foreach (Member member in all)
        {
            byName.TryAdd(member.Name, member);
            foreach (ShortAttribute s in member.Shorts)
                byName.TryAdd(s.Name, member);
        }

        static bool Allowed(MemberInfo info) => !info.IsDefined(typeof(HiddenAttribute), false) && !info.IsDefined(typeof(ObsoleteAttribute), false);
    }

    public IReadOnlyList<Member> All { get; }

    public static Members Of(Type type) => Known.GetOrAdd(type, static t => new Members(t));

    public Member? Find(string name) => byName.GetValueOrDefault(name);
}
