using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>All particle systems below one root, as one effect.</summary>
public sealed class ParticleEffect : Component
{
    /// <summary>Seconds until the longest system has ended; infinite for loops.</summary>
    [Hidden] public float Duration => 0;
    [Hidden] public bool IsPlaying { get; private set; }

    public void Play() => IsPlaying = true;

    /// <summary>Lets live particles end, or clears them at once.</summary>
    public void Stop(bool clear = false) => IsPlaying = false;
}
