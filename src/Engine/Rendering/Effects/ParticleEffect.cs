using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering.Effects;

/// <summary>All particle systems of one object, played together. Each "particles" element of its template is one.</summary>
[Element("particles")]
public sealed class ParticleEffect : Component, IReadsElements, ICopied, IDrawn, IDrifts
{
    private readonly List<ParticleSystem> systems = [];
    private ParticleCloud[]? clouds;
    private float time;
    private bool emits;
    private float? drift;

    /// <summary>Plays as soon as it wakes.</summary>
    public bool Auto { get; set; }

    /// <summary>Seconds until the longest system has ended; infinite for loops.</summary>
    [Hidden] public float Duration { get; private set; }
    [Hidden] public bool IsPlaying { get; private set; }

    public int SystemCount => systems.Count;

    /// <summary>Particles that are alive just now.</summary>
    [Hidden] public int Alive { get; private set; }

    DrawStage IDrawn.Stage => DrawStage.SeeThrough;
    int IDrawn.Layer => Object.Layer;

    /// <summary>From the start, on top of particles that still live.</summary>
    public void Play()
    {
        IsPlaying = emits = true;
        time = 0;
    }

    /// <summary>Lets live particles end, or clears them at once.</summary>
    public void Stop(bool clear = false)
    {
        emits = false;
        if (!clear)
            return;
        IsPlaying = false;
        foreach (ParticleCloud cloud in clouds ?? [])
            cloud.Clear();
    }

    public void Drift(float speed)
    {
        drift = speed;
        foreach (ParticleCloud cloud in clouds ?? [])
            cloud.Drift(speed);
    }

    public void Add(ParticleSystem system)
    {
        systems.Add(system);
        Duration = Math.Max(Duration, system.TotalTime);
        clouds = null;
    }

    public void Read(TemplateNode element) => Add(ParticleSystem.Read(element));

    public void CopyTo(Component copy)
    {
        foreach (ParticleSystem system in systems)
            ((ParticleEffect)copy).Add(system);
    }

    protected internal override void OnEnabled()
    {
        Object.World.Shared<DrawList>().Add(this);
        if (Auto)
            Play();
    }

    protected internal override void OnDisabled()
    {
        Object.World.Shared<DrawList>().Remove(this);
        Stop(clear: true);
    }

    protected internal override void LateTick()
    {
        if (!IsPlaying)
            return;
        float before = time;
        time += Time.Delta;
        // Without a window nobody sees them: only the time passes.
        int alive = 0;
        if (Object.World.Shared<DrawList>().IsShown)
        {
            clouds ??= [.. systems.Select(s => new ParticleCloud(s, drift))];
            foreach (ParticleCloud cloud in clouds)
                alive += cloud.Step(Object, before, time, emits);
        }
        Alive = alive;
        if (alive == 0 && (time >= Duration || !emits))
            IsPlaying = emits = false;
    }

    float IDrawn.DistanceFrom(View view) => System.Numerics.Vector3.Distance(Object.Position, view.Eye);

    void IDrawn.Draw(View view)
    {
        if (!IsPlaying || clouds is null)
            return;
        SpriteBatch batch = SpriteBatch.Begin(view);
        foreach (ParticleCloud cloud in clouds)
            cloud.Draw(view, batch, Object);
        batch.End();
    }
}
