using System.Numerics;
using Windage.Engine.Scene;
using Windage.Engine.Ui;

namespace Windage.Engine.Animation;

public enum Repeat : byte { Once, Loop, PingPong }

/// <summary>
/// Moves a value over time: <c>Tween.Scale(card, Vector3.One, 0.3f).With(Ease.OutBack).Done(Next)</c>. Uses scaled time unless
/// told otherwise, and ends with its object.
/// </summary>
public sealed class Tween : IWaitable
{
    private static int lastId;

    private readonly SceneObject? host;
    private readonly float seconds;
    private readonly int madeIn;

    /// <summary>Takes the present state as the start and gives what moves it on from there.</summary>
    private readonly Func<Action<float>>? begin;
    private Action<float>? move, update;
    private Action? done;
    private Ease ease;
    private Repeat repeat;
    private int times = 1;
    private float delay, elapsed;
    private bool realTime;

    private Tween(SceneObject? host, float seconds, Func<Action<float>>? begin)
    {
        (this.host, this.seconds, this.begin) = (host, Math.Max(seconds, 0), begin);
        World world = host is null ? World.Current : host.World;
        madeIn = world.Clock.Frame;
        Id = Interlocked.Increment(ref lastId);
        world.Shared<Tweens>().Add(this);
    }

    public int Id { get; }
    public bool IsDone { get; private set; }
    public bool IsPaused { get; private set; }

    public static Tween Value(float from, float to, float seconds, Action<float> set, SceneObject? host = null) =>
        new(host, seconds, () => t => set(from + (to - from) * t));

    public static Tween Move(SceneObject thing, Vector3 to, float seconds) =>
        new(thing, seconds, () => Between(thing.Position, to, p => thing.Position = p));

    public static Tween MoveLocal(SceneObject thing, Vector3 to, float seconds) =>
        new(thing, seconds, () => Between(thing.LocalPosition, to, p => thing.LocalPosition = p));

    /// <summary>An interface rectangle's anchored position.</summary>
    public static Tween MoveAnchored(SceneObject thing, Vector2 to, float seconds) => new(thing, seconds, () =>
    {
        UiRect rect = thing.Require<UiRect>();
        Vector2 from = rect.Anchored;
        return t => rect.Anchored = from + (to - from) * t;
    });

    public static Tween MoveX(SceneObject thing, float to, float seconds) => MoveAxis(thing, Vector3.UnitX, to, seconds);
    public static Tween MoveY(SceneObject thing, float to, float seconds) => MoveAxis(thing, Vector3.UnitY, to, seconds);
    public static Tween MoveZ(SceneObject thing, float to, float seconds) => MoveAxis(thing, Vector3.UnitZ, to, seconds);

    /// <summary>A smooth way through all points at a steady speed, beginning at the first.</summary>
    public static Tween Path(SceneObject thing, IReadOnlyList<Vector3> points, float seconds)
    {
        SmoothPath path = new(points);
        return new Tween(thing, seconds, () => t => thing.Position = path.At(t));
    }

    public static Tween Scale(SceneObject thing, Vector3 to, float seconds) =>
        new(thing, seconds, () => Between(thing.LocalScale, to, s => thing.LocalScale = s));

    /// <summary>Local turn by this many degrees on top of the present one; more than 360 goes round.</summary>
    public static Tween Turn(SceneObject thing, Vector3 by, float seconds) => new(thing, seconds, () =>
    {
        Quaternion from = thing.LocalRotation;
        return t => thing.LocalRotation = Quaternion.Normalize(from * Angles.FromEuler(by * t));
    });

    /// <summary>Of the interface group, image or label on the object.</summary>
    public static Tween Alpha(SceneObject thing, float to, float seconds) => new(thing, seconds, () =>
    {
        if (thing.TryGet(out UiGroup? group))
            return Mix(group.Alpha, to, a => group.Alpha = a);
        if (thing.TryGet(out Image? image))
            return Mix(image.Tint.A, to, a => image.Tint = image.Tint.WithAlpha(a));
        Label label = thing.Require<Label>();
        return Mix(label.Tint.A, to, a => label.Tint = label.Tint.WithAlpha(a));
    });

    public static Tween Delay(float seconds, Action call, SceneObject? host = null) => new Tween(host, seconds, null).Done(call);

    public Tween With(Ease ease)
    {
        this.ease = ease;
        return this;
    }

    public Tween After(float seconds)
    {
        delay = seconds;
        return this;
    }

    /// <summary>−1 goes on for ever. There and back counts as two.</summary>
    public Tween Repeating(Repeat repeat, int times = -1)
    {
        (this.repeat, this.times) = (repeat, times);
        return this;
    }

    public Tween InRealTime()
    {
        realTime = true;
        return this;
    }

    /// <summary>Called after every change with how far it has come, 0 to 1 and beyond where the ease overshoots.</summary>
    public Tween Each(Action<float> update)
    {
        this.update += update;
        return this;
    }

    public Tween Done(Action done)
    {
        this.done += done;
        return this;
    }

    public void Pause() => IsPaused = true;
    public void Resume() => IsPaused = false;

    /// <summary>Stops where it is; nobody is told that it is done.</summary>
    public void Cancel() => IsDone = true;

    public static void Cancel(int id) => World.Current.Shared<Tweens>().Find(id)?.Cancel();
    public static void CancelAll(SceneObject thing) => World.Current.Shared<Tweens>().Cancel(thing);
    public static void CancelAll() => World.Current.Shared<Tweens>().Cancel(null);
    public static bool IsTweening(SceneObject thing) => World.Current.Shared<Tweens>().Any(thing);

    internal SceneObject? Host => host;

    internal void Step(Clock clock)
    {
        if (host is { IsDestroyed: true })
            IsDone = true;
        // One made within this frame begins now, so its time counts from the next.
        if (IsDone || IsPaused || madeIn == clock.Frame)
            return;
        float delta = realTime ? clock.UnscaledDelta : clock.Delta;
        if (delta <= 0)
            return;
        elapsed += delta;
        // Half a tick of tolerance would be felt; a rounding error must not cost a whole one.
        float since = elapsed - delay + 1e-5f;
        if (since < 0)
            return;
        float rounds = seconds <= 0 ? float.PositiveInfinity : since / seconds;
        bool last = times >= 0 && rounds >= times || seconds <= 0;
        if (last)
            rounds = Math.Max(times, 1);
        float way = last ? 1 : rounds % 1;
        if (repeat == Repeat.PingPong && (last ? (int)rounds % 2 == 0 : (int)rounds % 2 == 1))
            way = 1 - way;
        move ??= begin?.Invoke();
        float come = ease.At(way);
        move?.Invoke(come);
        update?.Invoke(come);
        if (last && !IsDone)
        {
            IsDone = true;
            done?.Invoke();
        }
    }

    private static Tween MoveAxis(SceneObject thing, Vector3 axis, float to, float seconds) => new(thing, seconds, () =>
    {
        float from = Vector3.Dot(thing.Position, axis);
        // The other two axes stay free for others to move.
        return t => thing.Position += axis * (from + (to - from) * t - Vector3.Dot(thing.Position, axis));
    });

    private static Action<float> Between(Vector3 from, Vector3 to, Action<Vector3> set) => t => set(from + (to - from) * t);

    private static Action<float> Mix(float from, float to, Action<float> set) => t => set(from + (to - from) * t);
}
