/*
 * Drives a monster's animator by state name and keeps the effect and sound that go with its
 * movement. EnemyController asks for walking, idling and pausing, while events in the clips come
 * in through the Evt methods and go on to the skill controller, as long as the monster lives.
 * mCurAnimName holds the state last asked for and lets Play skip repeats, so whatever changes the
 * state has to keep it up to date.
 */
using Windage.Engine.Audio;

namespace Windage.Battle.Creatures.Monsters;

/// <summary>Plays a monster's states by name, and hands the events of its clips to its skills.</summary>
public sealed class MonsterAnimController : Component
{
    public enum MonsterAnimType { Idle, Move, Attack, Death }

    public const string Anim_name_idle = "Idle", Anim_name_walk = "Walk", Anim_name_death = "Death";
    private const string Fresh = "New State";

    private SceneObject? mMoveEffect;
    private string? mMoveSoundName;
    private float mPreSpeed = 1;
    private string mCurAnimName = "";

    public Animator? mAnimator { get; set; }
    [Hidden] public MonsterAnimType mCurType { get; private set; }
    [Hidden] public TargetObject? Monster { get; set; }

    public bool MHasWalkAnim => mAnimator && (mAnimator.ClipLength("Walk_1") > 0 || mAnimator.ClipLength("walk") > 0);

    /// <summary>Units a second at which its feet don't slide.</summary>
    public float WalkSpeed => (Object.GetInChildren<ModelRenderer>()?.Model is { } model ? model.Clip("Walk_1") ?? model.Clip("walk") : null)?.GroundSpeed * (Object.GetInChildren<ModelRenderer>()!.Object.LossyScale.Y) ?? 5;

    protected override void OnCreated() => mAnimator ??= Object.GetInChildren<Animator>(inactive: true);

    /// <param name="replay">From the start, though it plays already.</param>
    public void Play(string name, bool replay)
    {
        if (!mAnimator || name == mCurAnimName && !replay)
            return;
        // Leaves the running state first, so that the crossfade below starts it from the
        // beginning.
        if (name == mCurAnimName)
            mAnimator.Play(Fresh);
        mCurAnimName = name;
        mAnimator.CrossFade(name, 0.15f);
    }

    public void PlayIdle()
    {
        mCurType = MonsterAnimType.Idle;
        Play(Anim_name_idle, replay: false);
    }

    /// <summary>False when it can't walk.</summary>
    public bool PlayMove()
    {
        mCurType = MonsterAnimType.Move;
        if (!mAnimator || !MHasWalkAnim)
            return false;
        // Goes round Play, so the name must be noted here; otherwise a later PlayIdle could take
        // Idle for still playing and do nothing.
        mCurAnimName = Anim_name_walk;
        bool isDead = Monster is { mMonsterType: MonsterType.Zombie or MonsterType.ZombieBoss };
        // A random start offset keeps monsters that set off together from walking in step; the two
        // zombie types always start at 0.
        mAnimator.CrossFade(Anim_name_walk, 0.25f, isDead ? 0 : World.Current.Dice.Range(0, 0.5f));
        return true;
    }

    public void PlayDeath()
    {
        mCurType = MonsterAnimType.Death;
        if (!mAnimator)
            return;
        mCurAnimName = Anim_name_death;
        mAnimator.CrossFade(Anim_name_death, 0.1f);
        // A pause may have left the speed at 0, and ResumeAction no longer touches a dead monster,
        // so without this the death could stay frozen.
        mAnimator.Speed = 1;
    }

    public void PlayAttack(string animName)
    {
        if (!mAnimator || animName.Length == 0)
            return;
        mCurType = MonsterAnimType.Attack;
        Play(animName, replay: true);
    }

    public void StopMove()
    {
        SceneUtils.SafeDestroy(mMoveEffect);
        mMoveEffect = null;
        if (mMoveSoundName is { } sound)
            SoundManager.Instance.Stop(sound);
        mMoveSoundName = null;
    }

    /// <summary>A second pause keeps the speed that the first one found.</summary>
    public void PauseAction()
    {
        if (!mAnimator)
            return;
        // At 0 it is paused already, and storing that would make ResumeAction resume to a
        // standstill.
        if (mAnimator.Speed > 0)
            mPreSpeed = mAnimator.Speed;
        mAnimator.Speed = 0;
    }

    public void ResumeAction()
    {
        if (mAnimator && Monster is { s_isDead: false })
            mAnimator.Speed = mPreSpeed;
    }

    // ---- as its clips call it

    public void SkillEffectEvt(string effectName)
    {
        if (effectName.Length > 0 && Monster is { s_isDead: false, SkillCtrl: { } skills })
            skills.PlaySkillEffect(effectName);
    }

    public void SkillSoundEvt(string soundName)
    {
        if (soundName.Length == 0 || Monster is not { s_isDead: false } monster)
            return;
        if (monster.SkillCtrl is { } skills)
            skills.PlaySkillSound(soundName);
        else
            PlayAnimSound(soundName);
    }

    /// <summary>Its arm has come down: what it throws leaves its hand.</summary>
    public void SkillAttackEvt()
    {
        if (Monster is { s_isDead: false, SkillCtrl: { } skills })
            skills.EmitBullet();
    }

    public void PlayAnimSound([Names<AudioClip>] string soundName)
    {
        // A sound that is playing already isn't started again, nor noted as this monster's, so
        // StopMove won't cut it off on that account.
        if (soundName.Length == 0 || SoundManager.Instance.IsPlaying(soundName))
            return;
        mMoveSoundName = soundName;
        SoundManager.Instance.Play(soundName);
    }

    public void PlayMoveEffect(string skillEffect, SceneObject? effectAttach)
    {
        // One effect at a time: calls while it moves leave the present one alone, until StopMove
        // has destroyed it.
        if (!mMoveEffect && effectAttach && skillEffect.Length > 0)
            mMoveEffect = Resources.Find<Template>($"Prefabs/Effect/{skillEffect}")?.Instantiate(effectAttach);
    }
}
