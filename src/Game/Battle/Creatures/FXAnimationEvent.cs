using Windage.Engine.Audio;

namespace Windage.Battle.Creatures;

/// <summary>Stands beside a person's animator, and passes on what her clips call for.</summary>
public sealed class FXAnimationEvent : Component
{
    [Hidden] public TargetExplodEffect? wemonExplodEffect { get; set; }

    protected override void OnStart() => wemonExplodEffect ??= Object.GetInParents<TargetExplodEffect>();

    public void PlayFx()
    {
        if (!wemonExplodEffect)
            return;
        wemonExplodEffect.PlayFireworksEffects();
        SoundManager.Instance.Play(GlobalConstans.SE_LIPAO);
    }

    public void AnimationEvent([Names<AudioClip>] string sound) => SoundManager.Instance.Play(sound);
}
