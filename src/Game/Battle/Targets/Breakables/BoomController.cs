/*
 * Death drives everything: Explode bursts the shell through the base class, which allows that
 * once, PlayEffect follows only a burst that took place, and the warning made in OnStart is set
 * off and let go.
 */
namespace Windage.Battle.Targets.Breakables;

/// <summary>Blows up when it is killed, and its warning with it.</summary>
public sealed class BoomController : BurstingTarget
{
    private const float Stays = 2;

    public Template? effectTemplate { get; set; }
    [Child("effectAttach", Optional = true)] public SceneObject? effectAttach { get; set; }

    private BlastingPromptCtrl? prompt;

    protected override void OnStart()
    {
        if (targetObj is { s_isDead: false } target)
            prompt = LifebarManager.CreatBlastTip(target);
    }

    public override float death(ShootResult sr, ShootData data)
    {
        if (Explode(new Vector3(0, 0, defaultExplosionForce)))
            PlayEffect();
        if (prompt)
            prompt.OnExplode();
        prompt = null;
        return Stays;
    }

    /// <summary>
    /// The vector's length becomes the strength and the vector itself an added push: (0, 0, 300)
    /// gives strength 300 and that push, null gives strength 300 and none.
    /// </summary>
    public bool Explode(Vector3? forceVector = null) =>
        Burst(new Scatter(Axes, forceVector?.Length() ?? defaultExplosionForce) { Push = forceVector ?? default });

    public void PlayEffect()
    {
        if (effectTemplate is null || !effectAttach)
            return;
        if (partsOuterRoot is { Children: [{ } shell, ..] })
            effectAttach.LocalPosition = shell.LocalPosition;
        Utils.PlayEffect(effectTemplate, effectAttach, 0);
    }
}
