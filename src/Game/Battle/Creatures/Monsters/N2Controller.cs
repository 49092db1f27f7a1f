/*
 * Gives a buff about once a second to the round's remaining monsters within a radius of this
 * object. InitData must come first: it stores the targets, starts the sound and shows the cloud,
 * whose particles also decide when the object is destroyed. Tick paces the pulses by the real
 * clock, and OnDestroyed ends the sound.
 */
using Windage.Engine.Audio;

namespace Windage.Battle.Creatures.Monsters;

/// <summary>A cloud of gas that rouses the monsters within it, until it has blown away.</summary>
public sealed class N2Controller : Component
{
    private const float Pace = 1;

    private TargetManager? mTargetMgr;
    private float mAttackRadius, mLastUpdate;
    private int mTrigerBuffID, mRound;

    public Template? effectTemplate { get; set; }
    [Names<AudioClip>] public string gasSound { get; set; } = "";

    public void InitData(TargetManager targetMgr, float radius, int buffID, int round)
    {
        (mTargetMgr, mAttackRadius, mTrigerBuffID, mRound, mLastUpdate) = (targetMgr, radius, buffID, round, Time.Real);
        if (gasSound.Length > 0)
            SoundManager.Instance.Play(gasSound);
        PlayEffect();
    }

    private void PlayEffect()
    {
        if (effectTemplate?.Instantiate(Object) is { } cloud)
            Object.Destroy(Utils.PlayParticles(cloud));
    }

    protected override void Tick()
    {
        if (mTargetMgr is null || Time.Real - mLastUpdate <= Pace)
            return;
        mLastUpdate = Time.Real;
        FindMonster();
    }

    public bool FindMonster()
    {
        bool any = false;
        // The buff is given whether or not an earlier monster took it; the result only tells if at
        // least one did.
        foreach (TargetObject monster in mTargetMgr!.GetRemainEnemyList(mRound))
            if (Utils.CheckDistance(monster.getWorldPos(), Object.Position, mAttackRadius))
                any |= monster.buffMgr?.AddBuff(mTrigerBuffID, playerAttack: false) == true;
        return any;
    }

    protected override void OnDestroyed()
    {
        if (gasSound.Length > 0)
            SoundManager.Instance.Stop(gasSound);
    }
}
