using Windage.Engine.Audio;

namespace Windage.Battle.Creatures;

/// <summary>Hears the events of a zombie's clips.</summary>
public sealed class ZombieAniEvent : Component
{
    public AudioSource? mAttackAudio { get; set; }

    public void OnLauchAttackSkill() => EventBus.Broadcast("ZOMBIE_READY_TO_ATTACK");
    public void ZombieEmitBullet() => EventBus.Broadcast("ZOMBIE_Emit_Bullet");

    public void PlayAttackSound()
    {
        if (mAttackAudio && SoundManager.Instance.IsSoundOn)
            mAttackAudio.Play();
    }

    // As the model's own clips call it: a blow, and the body on the ground.
    public void strike() => Object.GetInParents<Zombie>()?.Strike();
    public void thud() => Global.SoundEffPlay("body_fall");
}
