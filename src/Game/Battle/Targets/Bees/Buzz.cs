using Windage.Engine.Audio;

namespace Windage.Battle.Targets.Bees;

/// <summary>Is heard from where it is as long as it is there.</summary>
[Requires(typeof(AudioSource))]
public sealed class Buzz : Component
{
    private AudioSource source = null!;

    protected override void OnStart()
    {
        source = Require<AudioSource>();
        (source.Spatial, source.Loop) = (true, true);
        source.Play();
    }

    protected override void Tick() => source.IsMuted = !SoundManager.Instance.IsSoundOn;
}
