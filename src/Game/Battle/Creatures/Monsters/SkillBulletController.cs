/*
 * Flies a thrown object along a curve to the player and settles how it ends. FlyBullet sets the
 * curve and Tick follows it until the object strikes, which hurts the player, or until death is
 * called because it was shot, which bursts it without harm to him. Both ends clear mBulletUpdate,
 * so only one of them can count. The static methods at the end play effects without needing a
 * bullet in flight.
 */
using Windage.Engine.Audio;

namespace Windage.Battle.Creatures.Monsters;

/// <summary>Something that a monster has thrown: it flies in an arc at the player, and bursts when it is shot or has struck him.</summary>
public sealed class SkillBulletController : BurstingTarget
{
    private const float Arc = 0.32f;

    private Bezier mBezier;
    private bool mBulletUpdate;
    private float t, seconds;

    [Hidden] public SkillBulletObj? BulletObj { get; set; }

    /// <summary>Degrees a second that it tumbles.</summary>
    public Vector3 Spin { get; set; } = new(260, 40, 90);
    [Names<AudioClip>] public string flySound { get; set; } = "";
    [Names<AudioClip>] public string hitSound { get; set; } = "";

    public static bool IsDefenceBullet() => false;

    public void FlyBullet(int damage, float time)
    {
        Vector3 from = Object.Position, to = BulletObj?.TargetPlayerPos ?? from;
        // The middle point is raised by 0.32 of the distance, so a throw over 10 units lifts it by
        // 3.2 and farther throws arc higher.
        mBezier = new Bezier(from, (from + to) / 2 + new Vector3(0, Vector3.Distance(from, to) * Arc, 0), to);
        (mBulletUpdate, t, seconds) = (true, 0, time);
        PlayFlySound();
    }

    public void PlayFlySound()
    {
        if (flySound.Length > 0)
            SoundManager.Instance.Play(flySound);
    }

    protected override void Tick()
    {
        if (!mBulletUpdate || BulletObj is not { } bullet || targetObj is not { s_isDead: false } target)
            return;
        // t runs from 0 to 1 over the flight: with seconds at 2, a frame of 0.02 adds 0.01.
        t += Time.Delta / seconds;
        Object.Position = mBezier.GetPointAtTime(t);
        Object.Rotate(Spin * Time.Delta);
        // The end of the curve counts as a strike even if AttackPlayer hasn't reported one.
        if (t < 1 && !bullet.AttackPlayer(Object))
            return;
        mBulletUpdate = false;
        // target is the thrown object's own entry among the things to shoot at, not the player; it
        // is removed before he is hurt.
        target.DestroyTarget(remove: true);
        target.mediator?.Hurt(bullet.bulletDamage);
    }

    /// <summary>Shot in the air.</summary>
    public override float death(ShootResult sr, ShootData data)
    {
        // Has to stop the flight, or a later Tick could still strike the player.
        mBulletUpdate = false;
        Explode(sr.hitNormal * defaultExplosionForce * 0.4f);
        EventBus.Broadcast("CHECK_MATCHEND");
        return 0;
    }

    public void Explode(Vector3? forceVector = null)
    {
        if (hitSound.Length > 0)
            SoundManager.Instance.Play(hitSound);
        // Without a force the pieces scatter with the default strength and no push to one side; a
        // given vector supplies both.
        Burst(new Scatter(Axes, forceVector?.Length() ?? defaultExplosionForce) { Push = forceVector ?? default });
    }

    /// <summary>An effect where it struck, at the named part of whom it struck.</summary>
    public static void HiddenBulletEffect(string soundName, string effectName, string attachName, SceneObject targetTrans)
    {
        if (soundName.Length > 0)
            SoundManager.Instance.Play(soundName);
        // The sound above doesn't depend on this: if the named part isn't found, only the effect
        // is left out.
        if (effectName.Length > 0 && SceneUtils.FindChild(targetTrans, attachName) is { } place)
            PlayHitEffect(effectName, place);
    }

    public static void PlayHitEffect(string skillEffect, SceneObject effectAttach)
    {
        if (Resources.Find<Template>($"Prefabs/Effect/{skillEffect}") is { } template)
            Utils.PlayEffect(template, effectAttach.Position, 0);
    }
}
