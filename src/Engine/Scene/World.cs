using Windage.Engine.Physics;

namespace Windage.Engine.Scene;

/// <summary>
/// One running game: its scene tree, clock, dice and everything shared. It never draws; the window steps it, and so does a test.
/// </summary>
public sealed class World : IDisposable
{
    [ThreadStatic] private static World? current;

    private readonly List<Component> starting = [], startingNow = [];
    private readonly TickList fixedTicks = new(), ticks = new(), lateTicks = new();
    private readonly List<(SceneObject Object, double Due)> doomed = [];
    private readonly List<Component> removed = [];
    private readonly List<SceneObject> ended = [];
    private readonly List<IBeginPhase> beginPhases = [];
    private readonly List<IFixedPhase> fixedPhases = [];
    private readonly List<IAnimatePhase> animatePhases = [];
    private readonly List<IFrameEndPhase> frameEndPhases = [];
    private readonly List<ILastPhase> lastPhases = [];
    private readonly List<IDisposable> disposables = [];
    private object?[] shared = new object?[64];
    private bool paused;

    public World(int seed = 0)
    {
        current = this;
        Dice = new Dice(seed == 0 ? Environment.TickCount : seed);
        Routines = new Routines(this);
        Scenes = new Scenes(this);
    }

    /// <summary>The world of this thread. Worker threads take theirs with <see cref="Enter"/>.</summary>
    public static World Current => current ?? throw new InvalidOperationException("no world runs on this thread");
    public static bool Exists => current is not null;

    public Clock Clock { get; } = new();
    public Dice Dice { get; }
    public Routines Routines { get; }
    public Scenes Scenes { get; }

    /// <summary>Errors that behaviours let escape. Play goes on after one; a test asserts that there are none.</summary>
    public int FaultCount { get; private set; }

    /// <summary>Set in tests: the first error stops the step.</summary>
    public bool ThrowFaults { get; set; }

    /// <summary>Asked when the player closes the window; who answers false keeps it open, and sees to the rest.</summary>
    public Func<bool>? MayClose { get; set; }

    public event Action? Quitting;
    public bool HasQuit { get; private set; }

    /// <summary>Whether the window is minimised; nothing is stepped meanwhile.</summary>
    public event Action<bool>? PauseChanged;

    public bool IsPaused
    {
        get => paused;
        set
        {
            if (paused == value)
                return;
            paused = value;
            PauseChanged?.Invoke(value);
        }
    }

    public void Enter() => current = this;

    /// <summary>Ends what <see cref="Enter"/> began, so that a pooled thread holds no world.</summary>
    public static void Leave() => current = null;

    // ---- what the world holds once

    /// <summary>The one T of this world, made on first use. It may implement the phase interfaces below to be run every frame.</summary>
    public T Shared<T>() where T : class, new()
    {
        int slot = SharedSlot<T>.Index;
        if (slot < shared.Length && shared[slot] is { } known)
            return (T)known;
        return Share(new T());
    }

    /// <summary>Puts this T in place of the one in use.</summary>
    public T Share<T>(T thing) where T : class
    {
        int slot = SharedSlot<T>.Index;
        if (slot >= shared.Length)
            Array.Resize(ref shared, Math.Max(slot + 1, shared.Length * 2));
        if (shared[slot] is { } old)
        {
            Drop(beginPhases, old);
            Drop(fixedPhases, old);
            Drop(animatePhases, old);
            Drop(frameEndPhases, old);
            Drop(lastPhases, old);
            Drop(disposables, old);
        }
        shared[slot] = thing;
        Keep(beginPhases, thing);
        Keep(fixedPhases, thing);
        Keep(animatePhases, thing);
        Keep(frameEndPhases, thing);
        Keep(lastPhases, thing);
        Keep(disposables, thing);
        return thing;

        static void Drop<P>(List<P> phases, object old) where P : class => phases.RemoveAll(p => ReferenceEquals(p, old));
        static void Keep<P>(List<P> phases, object thing) where P : class
        {
            if (thing is P phase)
                phases.Add(phase);
        }
    }

    // ---- the frame

    /// <summary>One tick, 1/60 s: input, fixed steps, ticks, routines, animation, late ticks, the end of the frame, then what was done in it is saved.</summary>
    public void Step()
    {
        current = this;
        Clock.BeginTick();
        for (int i = 0; i < beginPhases.Count; i++)
            beginPhases[i].BeginFrame();
        StartComponents();
        while (Clock.TakeFixedStep())
        {
            fixedTicks.Run(this, static c => c.FixedTick());
            for (int i = 0; i < fixedPhases.Count; i++)
                fixedPhases[i].FixedStep();
            StartComponents();
        }
        ticks.Run(this, static c => c.Tick());
        Routines.Run(WaitPoint.Routines);
        for (int i = 0; i < animatePhases.Count; i++)
            animatePhases[i].Animate();
        lateTicks.Run(this, static c => c.LateTick());
        for (int i = 0; i < frameEndPhases.Count; i++)
            frameEndPhases[i].EndFrame();
        Routines.Run(WaitPoint.FrameEnd);
        DestroyDoomed();
        for (int i = 0; i < lastPhases.Count; i++)
            lastPhases[i].FrameOver();
    }

    public void Step(int ticks)
    {
        for (int i = 0; i < ticks; i++)
            Step();
    }

    /// <summary>Steps through this much unscaled time.</summary>
    public void Run(float seconds) => Step((int)MathF.Round(seconds * 60));

    /// <summary>Steps until it holds; false when it does not within that many seconds.</summary>
    public bool RunUntil(Func<bool> condition, float atMost = 30)
    {
        for (int left = (int)(atMost * 60); left > 0; left--)
        {
            if (condition())
                return true;
            Step();
        }
        return condition();
    }

    public void Quit()
    {
        if (HasQuit)
            return;
        HasQuit = true;
        Quitting?.Invoke();
    }

    public void Dispose()
    {
        current = this;
        Quit();
        Scenes.DestroyAll();
        // What was made later may lean on what was there before.
        for (int i = disposables.Count - 1; i >= 0; i--)
            disposables[i].Dispose();
        current = null;
    }

    internal void Listen(Component component)
    {
        if (component.Stage != Stage.Started)
            starting.Add(component);
        ComponentTraits traits = component.Traits;
        if (traits.FixedTicks)
            fixedTicks.Add(component);
        if (traits.Ticks)
            ticks.Add(component);
        if (traits.LateTicks)
            lateTicks.Add(component);
        if (traits.SeesTriggers)
            Shared<PhysicsWorld>().Watch(component);
    }

    private void StartComponents()
    {
        // A start may make more components; they too are started before the first frame they are in.
        while (starting.Count > 0)
        {
            startingNow.AddRange(starting);
            starting.Clear();
            foreach (Component component in startingNow)
                if (!component.IsDestroyed)
                    component.Start();
            startingNow.Clear();
        }
    }

    internal void DestroyLater(SceneObject thing, float delay = 0)
    {
        if (!thing.IsDestroyed)
            doomed.Add((thing, delay <= 0 ? 0 : Clock.NowExact + delay));
    }

    /// <summary>A removed component leaves its object's list at the frame's end: somebody may be walking it now.</summary>
    internal void ForgetLater(Component component) => removed.Add(component);

    /// <summary>A destroyed object's components leave its list then too.</summary>
    internal void ForgetLater(SceneObject thing) => ended.Add(thing);

    private void DestroyDoomed()
    {
        foreach (Component component in removed)
            component.Object.Forget(component);
        removed.Clear();
        for (int i = 0; i < doomed.Count; i++)
        {
            var (thing, due) = doomed[i];
            if (due > Clock.NowExact)
                continue;
            doomed[i] = default;
            thing.DestroyNow();
        }
        doomed.RemoveAll(static d => d.Object is null);
        foreach (SceneObject thing in ended)
            thing.ForgetComponents();
        ended.Clear();
    }

    /// <summary>Runs a behaviour's call. An error is logged with its place, and the others go on.</summary>
    internal void Guard(Component component, Action<Component> call)
    {
        try
        {
            call(component);
        }
        catch (Exception e) when (!ThrowFaults)
        {
            Fault($"{component.GetType().Name} on '{component.Object.PathFromRoot()}'", e);
        }
    }

    public void Fault(string where, Exception error)
    {
        FaultCount++;
        Log.Error($"{where}: {error}");
        if (ThrowFaults)
            throw new InvalidOperationException($"{where}: {error.Message}", error);
    }

    private static class SharedSlot<T>
    {
        public static readonly int Index = Interlocked.Increment(ref slotCount) - 1;
    }

    private static int slotCount;
}

/// <summary>A shared thing that works before everything else in a frame: what the player did since the last one.</summary>
public interface IBeginPhase
{
    void BeginFrame();
}

/// <summary>A shared thing that takes part in every fixed step, after the components' own.</summary>
public interface IFixedPhase
{
    void FixedStep();
}

/// <summary>A shared thing that moves poses between the ticks and the late ticks.</summary>
public interface IAnimatePhase
{
    void Animate();
}

/// <summary>A shared thing that works after the late ticks, before the picture is drawn.</summary>
public interface IFrameEndPhase
{
    void EndFrame();
}

/// <summary>A shared thing that works when nothing more changes in this frame, before it is shown.</summary>
public interface ILastPhase
{
    void FrameOver();
}
