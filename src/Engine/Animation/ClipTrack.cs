/*
 * Turns one member of a clip line into a track that can write that member's value for any moment
 * of the clip. Bind looks at the member's name and adds the fitting track to the caller's list: a
 * RestTrack for pose kinds, a MemberTrack for the rest. Apply then asks the keys for the last key
 * passed and the eased way to the next, and hands both to Set, where each kind of track mixes and
 * writes.
 */
using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>One member of one object that a clip moves.</summary>
internal abstract class ClipTrack(ClipKeys keys, float delay)
{
    protected ClipKeys Keys { get; } = keys;
    /// <summary>
    /// The clip's delay shifts all keys: delay 0.3 with a last key at 0.22 ends at 0.52. There is a
    /// last key, because ClipKeys refuses a text without any.
    /// </summary>
    public float End { get; } = delay + keys.Times[^1];

    /// <summary>A share below one moves only that part of the way there: how one clip fades into another.</summary>
    public void Apply(float time, float share)
    {
        // During the delay the time is negative, so Seek gives key 0 and no progress: the first
        // value is written already while the track waits.
        int key = Keys.Seek(time - delay, out float between);
        Set(key, between, share);
    }

    protected abstract void Set(int key, float between, float share);

    public static void Bind(SceneObject target, ClipKeys keys, float delay, TemplateNode line, List<ClipTrack> into)
    {
        // Pose kinds are tried first, so a component's member of the same name is reached only
        // with a dot, as in Type.Member.
        if (Enum.TryParse(keys.Member, ignoreCase: true, out RestKind kind))
        {
            into.Add(new RestTrack(keys, delay, RestPose.Of(target, kind, line)));
            return;
        }
        if (keys.Member == "show")
        {
            into.Add(new MemberTrack<bool>(keys, delay, () => target.Active, on => target.Active = on, null));
            return;
        }
        // Without a dot the first component that has the member gets the track, and dot + 1 is 0,
        // so the whole word is the name. With one, the component's type name must match too.
        int dot = keys.Member.IndexOf('.');
        foreach (Component component in target.Components)
            if ((dot < 0 || component.GetType().Name.Equals(keys.Member[..dot], StringComparison.OrdinalIgnoreCase))
                && Members.Of(component.GetType()).Find(keys.Member[(dot + 1)..]) is { } member)
            {
                into.Add(OfMember(component, member, keys, delay));
                return;
            }
        throw line.Mistake($"'{target.PathFromRoot()}' has no '{keys.Member}' to move");
    }

    private static ClipTrack OfMember(Component owner, Member member, ClipKeys keys, float delay)
    {
        if (member.Type == typeof(float))
            return new MemberTrack<float>(keys, delay, () => (float)member.Get(owner)!, member.Setter<float>(owner), static (a, b, t) => a + (b - a) * t);
        // Rounding goes to the even neighbour at a half: from 1 to 4, half way is 2.5 and gives 2.
        if (member.Type == typeof(int))
            return new MemberTrack<int>(keys, delay, () => (int)member.Get(owner)!, member.Setter<int>(owner), static (a, b, t) => (int)MathF.Round(a + (b - a) * t));
        if (member.Type == typeof(Vector2))
            return new MemberTrack<Vector2>(keys, delay, () => (Vector2)member.Get(owner)!, member.Setter<Vector2>(owner), static (a, b, t) => a + (b - a) * t);
        if (member.Type == typeof(Vector3))
            return new MemberTrack<Vector3>(keys, delay, () => (Vector3)member.Get(owner)!, member.Setter<Vector3>(owner), static (a, b, t) => a + (b - a) * t);
        if (member.Type == typeof(Color))
            return new MemberTrack<Color>(keys, delay, () => (Color)member.Get(owner)!, member.Setter<Color>(owner), Color.Lerp);
        // Other types are known only at run time, so the track is built by reflection. The
        // arguments must keep the order of MemberTrack's constructor. The getter may be null
        // because Set returns before using it when there is no mix.
        Type track = typeof(MemberTrack<>).MakeGenericType(member.Type);
        return (ClipTrack)Activator.CreateInstance(track, keys, delay, null, MakeSetter(member, owner), null)!;
    }

    private static Delegate MakeSetter(Member member, object owner) =>
        (Delegate)typeof(Member).GetMethod(nameof(Member.Setter))!.MakeGenericMethod(member.Type).Invoke(member, [owner])!;
}

/// <summary>Writes a member's value itself. Kinds that cannot be mixed, such as sprites, change at their keys.</summary>
internal sealed class MemberTrack<T>(ClipKeys keys, float delay, Func<T>? get, Action<T> set, Func<T, T, float, T>? mix) : ClipTrack(keys, delay)
{
    /// <summary>
    /// Parsing here makes an unreadable value fail when the track is bound, not while it plays.
    /// </summary>
    private readonly T[] values = keys.ValuesOf<T>();

    protected override void Set(int key, float between, float share)
    {
        // Without a mix the share is ignored: the key's value is written whole, even during a
        // fade.
        if (mix is null)
        {
            set(values[key]);
            return;
        }
        // At the last key between is 0, which keeps key + 1 inside the array. A share below one
        // starts from what the member holds now, so it depends on earlier writes.
        T value = between == 0 ? values[key] : mix(values[key], values[key + 1], between);
        set(share < 1 ? mix(get!(), value, share) : value);
    }
}

/// <summary>Moves an object away from its rest pose.</summary>
internal sealed class RestTrack(ClipKeys keys, float delay, RestPose pose) : ClipTrack(keys, delay)
{
    private readonly Vector3[] values = pose.Read(keys);

    /// <summary>
    /// An ease may pass 1, and the value then goes beyond the next key before it settles.
    /// </summary>
    protected override void Set(int key, float between, float share) =>
        pose.Apply(between == 0 ? values[key] : values[key] + (values[key + 1] - values[key]) * between, share);
}
