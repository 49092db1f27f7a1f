using Windage.Engine.Audio;

namespace Windage.Battle.Creatures;

/// <summary>Hears the events of a zombie's clips.</summary>
public sealed class ZombieAniEvent : Component
{
    public AudioSource? mAttackAudio { get; set; }

    public void ZombieEmitBullet() => Object.GetInParents<MonsterAnimController>()?.SkillAttackEvt();

    public void PlayAttackSound()
    {
        if (mAttackAudio && SoundManager.Instance.IsSoundOn)
            mAttackAudio.Play();
    }

    // As the model's own clips call it: a blow, and the body on the ground.
    public void strike()
    {
        Object.GetInParents<Zombie>()?.Strike();
        ZombieEmitBullet();
    }

    public void thud() => Global.SoundEffPlay("body_fall");
}
