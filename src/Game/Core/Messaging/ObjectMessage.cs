/*
 * Attaches numbered handlers to objects and calls them on request. AddMessageHandle stores a
 * handler in the target's own dictionary, and AcceptMessage looks it up through Find and invokes
 * it at once. The table holds its keys weakly, so entries do not keep their target alive, even
 * when a handler refers to it.
 */
using System.Runtime.CompilerServices;

namespace Windage.Core.Messaging;

/// <summary>
/// Handlers attached to one object, each under a number: whoever holds the object calls them by it, with exactly the arguments they take.
/// They are forgotten with the object.
/// </summary>
public static class ObjectMessage
{
    private static readonly PerGame<ConditionalWeakTable<EngineObject, Dictionary<int, Delegate>>> Table = new(() => []);

    /// <summary>
    /// A number has one handler, whatever its arguments: adding an Action&lt;int&gt; under 5
    /// displaces a plain Action there, and AcceptMessage without arguments then does nothing for 5.
    /// </summary>
    public static void AddMessage(EngineObject target, int code, Action handler) => AddMessageHandle(target, code, handler);
    public static void AddMessage<T>(EngineObject target, int code, Action<T> handler) => AddMessageHandle(target, code, handler);
    public static void AddMessage<T1, T2>(EngineObject target, int code, Action<T1, T2> handler) => AddMessageHandle(target, code, handler);
    public static void AddMessage<T1, T2, T3>(EngineObject target, int code, Action<T1, T2, T3> handler) => AddMessageHandle(target, code, handler);

    /// <summary>In place of the one that the number has.</summary>
    public static void AddMessageHandle(EngineObject target, int code, Delegate handler) => Table.Value.GetOrCreateValue(target)[code] = handler;

    public static void RemoveMessage(EngineObject target, int code)
    {
        if (Table.Value.TryGetValue(target, out var handlers))
            handlers.Remove(code);
    }

    public static void RemoveMessage(EngineObject target) => Table.Value.Remove(target);

    public static void CleraMessage() => Table.Value.Clear();

    /// <summary>
    /// The cast gives null when the handler takes other arguments, so a mismatch is passed over as
    /// silently as a missing handler.
    /// </summary>
    public static void AcceptMessage(EngineObject target, int code) => (Find(target, code) as Action)?.Invoke();
    public static void AcceptMessage<T>(EngineObject target, int code, T p1) => (Find(target, code) as Action<T>)?.Invoke(p1);
    public static void AcceptMessage<T1, T2>(EngineObject target, int code, T1 p1, T2 p2) => (Find(target, code) as Action<T1, T2>)?.Invoke(p1, p2);
    public static void AcceptMessage<T1, T2, T3>(EngineObject target, int code, T1 p1, T2 p2, T3 p3) => (Find(target, code) as Action<T1, T2, T3>)?.Invoke(p1, p2, p3);

    /// <summary>
    /// The target's own truth test comes first; if it fails, the table is not asked and the result
    /// is null.
    /// </summary>
    private static Delegate? Find(EngineObject target, int code) =>
        target && Table.Value.TryGetValue(target, out var handlers) ? handlers.GetValueOrDefault(code) : null;
}
