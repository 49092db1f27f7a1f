using System.Collections;
using Windage.Engine.Rendering.Effects;

namespace Windage.Battle.Flow;

/// <summary>Drives what floats over a field along with the wind.</summary>
public sealed class WindEffect : Component
{
    private const int FramesBetween = 3;

    private readonly List<ParticleEffect> windParticles = [];

    protected override void OnCreated() => Object.GetAllInChildren(windParticles, inactive: true);

    protected override void OnStart()
    {
        if (windParticles.Count > 0)
            StartRoutine(Drive(WindManager.Instance.getActivatedWind.X * 2));
    }

    /// <summary>One after another, so that no frame has to do them all.</summary>
    private IEnumerator Drive(float speed)
    {
        foreach (ParticleEffect particles in windParticles)
        {
            particles.Drift(speed);
            for (int i = 0; i < FramesBetween; i++)
                yield return null;
        }
    }
}
