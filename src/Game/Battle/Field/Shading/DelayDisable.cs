using Windage.Engine.Audio;
using Windage.Engine.Rendering.Effects;

namespace Windage.Battle.Field.Shading;

/// <summary>Plays the particles of an effect at a place, ends them after a time and gives the effect back to the pool.</summary>
public class DelayDisable : Component, IPooledEffect
{
    private const float TestTime = 2;

    private Routine? stopping;

    /// <summary>Seconds until it ends; 0 lets its longest part end.</summary>
    public float delay { get; set; }

    /// <summary>Replaces the depth of the place that it is played at.</summary>
    public float z { get; set; }
    public bool EnableZ { get; set; } = true;

    /// <summary>Shown with it.</summary>
    public SceneObject? shotMark { get; set; }

    /// <summary>Heard with it, unless what was struck sounds like that by itself.</summary>
    [Names<AudioClip>] public string sound { get; set; } = "";

    /// <summary>All below it, unless somebody picks some.</summary>
    [Hidden] public ParticleEffect[] mPs { get; set; } = [];
    [Hidden] public bool usePool { get; set; }

    /// <summary>Hangs on an enemy: it is not placed, and is let go at its end.</summary>
    public bool isZombieFire { get; set; }
    [Hidden] public bool isPlaying { get; protected set; }

    protected override void OnCreated()
    {
        if (mPs.Length == 0)
            mPs = [.. Object.GetAllInChildren<ParticleEffect>(inactive: true)];
        if (delay > 0)
            return;
        foreach (ParticleEffect effect in mPs)
            if (float.IsFinite(effect.Duration))
                delay = Math.Max(delay, effect.Duration);
    }

    void IPooledEffect.PlayEff(Vector3 pos) => PlayEff(pos, null, local: false);

    /// <summary>With a shot it turns to the side that was hit.</summary>
    public virtual void PlayEff(Vector3 pos, ShootData? shootData, bool local)
    {
        if (!isZombieFire)
            Place(EnableZ ? pos with { Z = z } : pos, shootData?.getFinalHitTarget(), local);
        if (shotMark)
            shotMark.Active = true;
        Global.SoundEffPlay(sound);
        PlayEffOnly(needAutoStop: true);
    }

    /// <summary>Where it is.</summary>
    public void PlayEffOnly(bool needAutoStop)
    {
        if (mPs.Length == 0)
            return;
        isPlaying = true;
        foreach (ParticleEffect effect in mPs)
            effect.Play();
        // Played again before its end, it ends once, and later.
        Game.CancelCall(stopping);
        stopping = needAutoStop ? Game.DelayedCall(End, delay) : null;
    }

    public virtual void StopEff()
    {
        Game.CancelCall(stopping);
        if (mPs.Length == 0)
            return;
        foreach (ParticleEffect effect in mPs)
            effect.Stop();
        isPlaying = false;
        if (isZombieFire)
            Object.SetParent(null);
        if (usePool && ObjectPool.Instance is { } pool)
            pool.Push(Object);
    }

    /// <summary>To see it alone: once, and then it is gone.</summary>
    public void PlayEffectForTest()
    {
        foreach (ParticleEffect effect in mPs)
        {
            effect.Play();
            if (float.IsFinite(effect.Duration))
                delay = Math.Max(delay, effect.Duration);
        }
        Game.DelayedCall(StopEffectForTest, delay > 0 ? delay : TestTime);
    }

    public void StopEffectForTest()
    {
        if (!this)
            return;
        foreach (ParticleEffect effect in mPs)
            effect.Stop();
        Object.Destroy();
    }

    private void End()
    {
        if (this)
            StopEff();
    }

    private void Place(Vector3 place, ShootResult? hit, bool local)
    {
        if (local)
            Object.LocalPosition = place;
        else
            Object.Position = place;
        // It flies out towards where the shot came from.
        if (hit is not null)
            Object.Rotation = Quaternion.Normalize(Angles.Turn(Vector3.UnitZ, -hit.hitNormal) * Angles.FromEuler(0, 0, World.Current.Dice.Range(0, 180)));
    }
}
