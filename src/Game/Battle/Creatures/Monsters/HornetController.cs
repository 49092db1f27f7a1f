/*
 * Keeps a swarm above its emitter and hastens the other monsters near it once a second. InitData
 * supplies the emitter, the round's targets and the buff; Tick does the rest by its own clock. The
 * swarm disperses at 8 seconds and the object is destroyed at 10.5, so that it has time to leave.
 */
using Windage.Engine.Rendering.Effects;

namespace Windage.Battle.Creatures.Monsters;

/// <summary>Hornets that a monster has let loose: as long as they sting, the other monsters near it hurry.</summary>
public sealed class HornetController : Component
{
    private const float Stings = 8, Interval = 1, Leaving = 2.5f, Above = 6;

    private TargetObject? mEmitter;
    private TargetManager? mTargetMgr;
    private int mBuffID, round;
    private bool playerAttack;
    private float time, next = Interval;

    [Child("Swarm")] public Swarm effectAttack { get; set; } = null!;

    public void InitData(TargetObject emitter, TargetManager targetMgr, int buffID, int round, bool playerAttack) =>
        (mEmitter, mTargetMgr, mBuffID, this.round, this.playerAttack) = (emitter, targetMgr, buffID, round, playerAttack);

    protected override void Tick()
    {
        time += Time.Delta;
        if (mEmitter is { s_isDead: false, ModelCenter: { } carrier })
            Object.Position = carrier.Position + new Vector3(0, Above, 0);
        // Pulses fall due at 1 to 7 seconds. Each haste lasts 2.5, so a monster that stays in
        // reach doesn't slow down between them.
        if (time >= next && time < Stings)
        {
            next += Interval;
            AddBuff();
        }
        if (time >= Stings && !effectAttack.Leaves)
            effectAttack.Disperse();
        if (time >= Stings + Leaving)
            Object.Destroy();
    }

    private void AddBuff()
    {
        if (mEmitter is not null && mTargetMgr is not null)
            BuffAttachManager.Instance.AttachBuff(mBuffID, mTargetMgr.GetRemainEnemyList(round), mEmitter, playerAttack);
    }
}
