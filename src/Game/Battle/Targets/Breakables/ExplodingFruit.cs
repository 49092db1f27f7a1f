/*
 * Hit and death share Splash, and the base class lets only the first call burst; later ones just
 * return the same time.
 */
using Windage.Engine.Audio;

namespace Windage.Battle.Targets.Breakables;

/// <summary>Bursts at any hit, and splashes.</summary>
public sealed class ExplodingFruit : BurstingTarget
{
    private const float Takes = 10, Whirl = 20;

    [Names<Template>] public string splashEffect { get; set; } = "";

    /// <summary>Heard when it appears.</summary>
    [Names<AudioClip>] public string AwakeSound { get; set; } = "";

    public override bool IsFruit => true;

    public override float hit(ShootResult sr, ShootData data, int life, Vector2 direction) => Splash();
    public override float death(ShootResult sr, ShootData data) => Splash();

    private float Splash()
    {
        // Without a holder's shape Ahead is null and the throw takes its forward from Axes. At
        // strength 300 the upward part is 60 to 150.
        Scatter how = new(Axes, defaultExplosionForce)
        {
            Ahead = targetObj?.FatherObj?.m_objShape, Up = (0.2f, 0.5f), Aside = (-0.5f, 0.5f), Whirl = Whirl,
        };
        if (Burst(how))
        {
            // Ends the sound begun in OnStart, at the moment of the burst.
            Global.SoundEffStop(AwakeSound);
            if (splashEffect.Length > 0)
                Global.CreateEffect(splashEffect, Object.Position);
        }
        return Takes;
    }

    protected override void OnStart() => Global.SoundEffPlay(AwakeSound);
}
