using System.Collections;
using Windage.Engine.Rendering.Effects;

namespace Windage.Battle.Flow;

/// <summary>Drives what floats over a field along with the wind of each round.</summary>
public sealed class WindEffect : Component
{
    private const int FramesBetween = 3;

    /// <summary>Units a second for each unit of wind as players read it: two metres.</summary>
    private const float Speed = 10;

    private readonly List<IDrifts> windParticles = [];
    private float speed = float.NaN;

    protected override void OnCreated() => Object.GetAllInChildren(windParticles, inactive: true);

    protected override void Tick()
    {
        float now = WindManager.Instance.getActivatedWind.X * Speed;
        if (now == speed)
            return;
        speed = now;
        StartRoutine(Drive(now));
    }

    /// <summary>One after another, so that no frame has to do them all.</summary>
    private IEnumerator Drive(float speed)
    {
        foreach (IDrifts particles in windParticles)
        {
            particles.Drift(speed);
            for (int i = 0; i < FramesBetween; i++)
                yield return null;
        }
    }
}
