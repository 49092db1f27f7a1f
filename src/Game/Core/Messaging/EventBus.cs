/*
 * Delivers named messages with up to three arguments. Add and Remove swap a name's listener array
 * in the shared Topics, while a Broadcast walks the array it found at its start, so changes made
 * by a listener count from the next broadcast on. A listener of the sent shape gets the arguments,
 * a plain Action is called without them through TryPlain, and any other is reported by Mismatch.
 * An exception goes to Fault and the walk continues.
 */
namespace Windage.Core.Messaging;

/// <summary>
/// Sends messages by name to whoever listens, before the call returns. A listener takes exactly the arguments that are sent, or none.
/// Names are forgotten with the scene unless marked permanent; destroyed listeners hear nothing.
/// </summary>
public static class EventBus
{
    private sealed class Topic
    {
        // Replaced, never changed, so that a listener may add or remove others while it is called.
        public Delegate[] Listeners = [];
        public bool Permanent;
    }

    private sealed class Topics
    {
        public readonly Dictionary<string, Topic> ByName = [];

        public Topics() => World.Current.Scenes.SceneUnloaded += scene =>
        {
            // Unloading a scene other than the active one leaves the names alone.
            if (scene != World.Current.Scenes.Active)
                return;
            // Removing entries during this foreach relies on Dictionary.Remove leaving enumerators
            // valid, as it does in modern .NET; adding one here would throw.
            foreach (var (name, topic) in ByName)
                if (!topic.Permanent)
                    ByName.Remove(name);
        };

        public Topic Of(string name)
        {
            if (!ByName.TryGetValue(name, out Topic? topic))
                ByName.Add(name, topic = new Topic());
            return topic;
        }
    }

    private static Topics Known => World.Current.Shared<Topics>();

    public static void MarkAsPermanent(string name) => Known.Of(name).Permanent = true;
    public static bool IsPermanent(string name) => Known.ByName.TryGetValue(name, out Topic? topic) && topic.Permanent;
    /// <summary>
    /// Destroyed listeners count too: they are skipped when called, but stay in the array until
    /// removed or until the name is forgotten.
    /// </summary>
    public static bool HasListener(string name) => Of(name).Length > 0;

    public static void AddListener(string name, Action listener, bool permanent = false) => Add(name, listener, permanent);
    public static void AddListener<T>(string name, Action<T> listener, bool permanent = false) => Add(name, listener, permanent);
    public static void AddListener<T1, T2>(string name, Action<T1, T2> listener, bool permanent = false) => Add(name, listener, permanent);
    public static void AddListener<T1, T2, T3>(string name, Action<T1, T2, T3> listener, bool permanent = false) => Add(name, listener, permanent);

    public static void RemoveListener(string name, Action listener) => Remove(name, listener);
    public static void RemoveListener<T>(string name, Action<T> listener) => Remove(name, listener);
    public static void RemoveListener<T1, T2>(string name, Action<T1, T2> listener) => Remove(name, listener);
    public static void RemoveListener<T1, T2, T3>(string name, Action<T1, T2, T3> listener) => Remove(name, listener);

    public static void Broadcast(string name)
    {
        foreach (Delegate listener in Of(name))
            if (!TryPlain(name, listener))
                Mismatch(name, listener);
    }

    public static void Broadcast<T>(string name, T argument)
    {
        foreach (Delegate listener in Of(name))
        {
            // T is the type at the call, not that of the value: a string sent as object does not
            // reach an Action<string>. Action<object> does hear a string sent as string, because
            // Action is contravariant for reference types; an int never reaches an Action<long>.
            if (listener is not Action<T> call)
            {
                if (!TryPlain(name, listener))
                    Mismatch(name, listener);
            }
            else if (IsAlive(listener))
            {
                try { call(argument); }
                catch (Exception e) { Fault(name, e); }
            }
        }
    }

    public static void Broadcast<T1, T2>(string name, T1 first, T2 second)
    {
        foreach (Delegate listener in Of(name))
        {
            if (listener is not Action<T1, T2> call)
            {
                if (!TryPlain(name, listener))
                    Mismatch(name, listener);
            }
            else if (IsAlive(listener))
            {
                try { call(first, second); }
                catch (Exception e) { Fault(name, e); }
            }
        }
    }

    public static void Broadcast<T1, T2, T3>(string name, T1 first, T2 second, T3 third)
    {
        foreach (Delegate listener in Of(name))
        {
            if (listener is not Action<T1, T2, T3> call)
            {
                if (!TryPlain(name, listener))
                    Mismatch(name, listener);
            }
            else if (IsAlive(listener))
            {
                try { call(first, second, third); }
                catch (Exception e) { Fault(name, e); }
            }
        }
    }

    private static Delegate[] Of(string name) => Known.ByName.TryGetValue(name, out Topic? topic) ? topic.Listeners : [];

    private static void Add(string name, Delegate listener, bool permanent)
    {
        Topic topic = Known.Of(name);
        // Permanence belongs to the name, so it covers all its listeners, and a later call with
        // false does not take it back.
        topic.Permanent |= permanent;
        topic.Listeners = [.. topic.Listeners, listener];
    }

    private static void Remove(string name, Delegate listener)
    {
        // Delegates are equal when method and target are, so a fresh delegate for the same method
        // finds the old one. The last match goes: A, B, A without A leaves A, B. An unknown name
        // or listener changes nothing.
        if (!Known.ByName.TryGetValue(name, out Topic? topic) || Array.LastIndexOf(topic.Listeners, listener) is var at && at < 0)
            return;
        topic.Listeners = [.. topic.Listeners[..at], .. topic.Listeners[(at + 1)..]];
    }

    private static bool TryPlain(string name, Delegate listener)
    {
        // False means only that the listener takes arguments. A destroyed one still gives true
        // below, which keeps callers from reporting a mismatch.
        if (listener is not Action call)
            return false;
        if (IsAlive(listener))
        {
            try { call(); }
            catch (Exception e) { Fault(name, e); }
        }
        return true;
    }

    /// <summary>
    /// Static methods have a null target and so count as alive.
    /// </summary>
    private static bool IsAlive(Delegate listener) => listener.Target is not EngineObject { IsDestroyed: true };

    private static void Fault(string name, Exception error) => World.Current.Fault($"listener of '{name}'", error);

    private static void Mismatch(string name, Delegate listener) =>
        Log.Warn($"'{name}' is sent with other arguments than {listener.Method.DeclaringType?.Name}.{listener.Method.Name} takes");
}
