using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Windage.Engine.Scene;

/// <summary>Calls methods by name, as events in clips do: every component of the object that has the method gets the call.</summary>
public static class Messages
{
    private static readonly ConcurrentDictionary<(Type, string), Receiver?> Known = new();

    /// <summary>A method made ready to be called without garbage: clips call every few frames.</summary>
    private sealed record Receiver(MethodInvoker Method, Type? Wants);

    /// <summary>The argument may be none, an integer, a number or a text; it is turned into what the method takes. False when nobody listened.</summary>
    public static bool Send(SceneObject target, string method, object? argument = null)
    {
        bool heard = false;
        for (int i = 0; i < target.Components.Count; i++)
        {
            Component component = target.Components[i];
            if (component.IsDestroyed || !component.Enabled || Find(component.GetType(), method) is not { } found)
                continue;
            heard = true;
            try
            {
                if (found.Wants is null)
                    found.Method.Invoke(component);
                else
                    found.Method.Invoke(component, Fit(argument, found.Wants));
            }
            catch (Exception e)
            {
                target.World.Fault($"{component.GetType().Name}.{method} on '{target.PathFromRoot()}'", e);
            }
        }
        return heard;
    }

    /// <summary>Whether components of a class can be called so.</summary>
    public static bool Understands(Type type, string method) => Find(type, method) is not null;

    private static Receiver? Find(Type type, string method) => Known.GetOrAdd((type, method), static key =>
    {
        for (Type? at = key.Item1; at is not null && at != typeof(Component); at = at.BaseType)
            foreach (MethodInfo found in at.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (found.Name == key.Item2 && found.GetParameters() is { Length: <= 1 } wants && !found.IsGenericMethod)
                    return new Receiver(MethodInvoker.Create(found), wants.Length == 0 ? null : wants[0].ParameterType);
        return null;
    });

    private static object? Fit(object? argument, Type type)
    {
        if (argument is null)
            return type.IsValueType ? Activator.CreateInstance(type) : null;
        if (type.IsEnum && argument is string name)
            return Enum.Parse(type, name);
        return type.IsInstanceOfType(argument) ? argument : Convert.ChangeType(argument, type, CultureInfo.InvariantCulture);
    }
}
