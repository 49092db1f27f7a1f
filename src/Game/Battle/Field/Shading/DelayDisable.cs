using System.Numerics;
using Windage.Engine.Rendering.Effects;

namespace Windage.Battle.Field.Shading;

/// <summary>Plays the particles of an effect at a place, ends them after a time and gives the effect back to the pool.</summary>
public class DelayDisable : Component, IPooledEffect
{
    /// <summary>Seconds until it ends.</summary>
    public float delay { get; set; }

    /// <summary>Replaces the depth of the place that it is played at.</summary>
    public float z { get; set; }
    public bool EnableZ { get; set; } = true;

    /// <summary>Shown with it.</summary>
    public SceneObject? shotMark { get; set; }
    public ParticleEffect[] mPs { get; set; } = [];
    [Hidden] public bool usePool { get; set; }

    /// <summary>Hangs on an enemy: it is not placed, and is let go at its end.</summary>
    public bool isZombieFire { get; set; }
    [Hidden] public bool isPlaying { get; protected set; }

    void IPooledEffect.PlayEff(Vector3 pos) => PlayEff(pos, null, local: false);

    /// <summary>With a shot it turns to the surface that was hit.</summary>
    public virtual void PlayEff(Vector3 pos, ShootData? shootData, bool local) { }

    /// <summary>Where it is.</summary>
    public void PlayEffOnly(bool needAutoStop) { }

    public virtual void StopEff() { }
}
