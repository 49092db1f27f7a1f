using Windage.Battle.Targets.Pools;

namespace Windage.Battle.Targets;

// What a hit shows and sounds like by the ring that it is in.
public sealed partial class TargetObject
{
    /// <summary>Seconds between the sounds of one shot that passes through several.</summary>
    private const float SoundPause = 0.12f;

    private TargetFx? fxPool;
    private TargetAudioPool? audioPool;

    private void LoadEffects(TargetData shape)
    {
        if (shape.HitFx.Length > 0)
            (fxPool = new TargetFx()).load(TargetEffStatus.Hit, shape.HitFx);
        if (shape.HitSounds.Length > 0)
            (audioPool = new TargetAudioPool()).load(TargetEffStatus.HitBase, shape.HitSounds);
    }

    private void PlayEffects(ShootResult sr, int seqence)
    {
        int ring = sr.hitScoreIndex >= 0 ? sr.hitScoreIndex + 1 : sr.hitScore;
        if (fxPool?.getFxList(TargetEffStatus.Hit, ring) is { } effect && effect)
        {
            effect.Active = true;
            effect.Get<DelayDisable>()?.PlayEff(sr.hitRealPos, null, local: false);
        }
        if (audioPool?.getTargetEffect(TargetEffStatus.HitBase, ring) is { } clip)
            GameRoutine.DelayedCall(() => SoundManager.Instance.Play(clip.Name), seqence * SoundPause);
    }
}
