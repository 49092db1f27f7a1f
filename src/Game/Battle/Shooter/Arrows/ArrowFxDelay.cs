/*
 * Plays and stops a particle effect and a ribbon together, either of which may be absent. It
 * starts out stopped, and each play first moves it onto a new parent.
 */
using Windage.Engine.Rendering.Effects;

namespace Windage.Battle.Shooter.Arrows;

/// <summary>The trail that goes with a projectile.</summary>
public sealed class ArrowFxDelay : Component
{
    private ParticleEffect? particles;
    private Ribbon? mRenderer;

    protected override void OnCreated()
    {
        (particles, mRenderer) = (Get<ParticleEffect>(), Get<Ribbon>());
        StopEff();
    }

    public void PlayEff(SceneObject parent)
    {
        SceneUtils.AddChild(Object, parent);
        Object.LocalPosition = default;
        if (particles is not null)
            particles.Play();
        if (mRenderer is null)
            return;
        // Comes after the move and before growing: otherwise the ribbon could still show the last
        // shot's trail.
        mRenderer.Clear();
        mRenderer.Grows = true;
    }

    /// <summary>What is there fades.</summary>
    public void StopEff()
    {
        if (particles is not null)
            particles.Stop();
        if (mRenderer is not null)
            mRenderer.Grows = false;
    }
}
