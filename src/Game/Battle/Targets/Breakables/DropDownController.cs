/*
 * A hit, a death and a touch of the ground all end in Crushing, which bursts the thing through the
 * base class and returns displayTime whether or not it was already broken.
 */
using Windage.Engine.Audio;

namespace Windage.Battle.Targets.Breakables;

/// <summary>A thing that breaks when it is hit and when it falls, and takes nothing along.</summary>
public sealed class DropDownController : BurstingTarget
{
    private static readonly int Ground = Layers.Number("Ground");

    public float explosionForce { get; set; } = 200;
    public float displayTime { get; set; } = 2;
    [Names<AudioClip>] public string dropDownSound { get; set; } = "";

    [Hidden] public bool mIsOnGround { get; private set; }

    public override float hit(ShootResult sr, ShootData data, int life, Vector2 direction) => Crushing();
    public override float death(ShootResult sr, ShootData data) => Crushing();

    protected override void OnContact(in Contact contact)
    {
        // Replaces the base class's test of speed, so even a soft landing breaks it, and without
        // going through Perish.
        if (!mIsOnGround && contact.Other.Object.Layer == Ground)
            Crushing();
    }

    private float Crushing()
    {
        // Set by a shot in the air too, so later ground contacts are passed over.
        mIsOnGround = true;
        if (Burst(new Scatter(Axes, explosionForce) { Up = (0.2f, 0.5f), Aside = (-0.5f, 0.5f) }) && dropDownSound.Length > 0)
            SoundManager.Instance.Play(dropDownSound);
        return displayTime;
    }
}
