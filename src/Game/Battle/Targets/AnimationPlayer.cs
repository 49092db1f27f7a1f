namespace Windage.Battle.Targets;

/// <summary>What a target's model is asked to show.</summary>
public enum TargetObjAniState { idle, reaction, hit, death, wait, move, attack }

/// <summary>
/// The behaviour of a target's model. Each kind overrides what it can do; whatever it leaves answers 0 seconds or false, and its target
/// then moves the model by clips.
/// </summary>
public class AnimationPlayer : Component
{
    /// <summary>Owns the model; set when the target is built.</summary>
    [Hidden] public TargetObject? targetObj { get; set; }

    /// <summary>Once hit it falls to the ground, which the end of a match waits for.</summary>
    public virtual bool DropsDown => false;

    /// <summary>What it has set off isn't over yet: who has no bullets left may still win by it.</summary>
    public virtual bool IsAtWork => false;

    /// <summary>What it has set off goes for these: worth staying with.</summary>
    public virtual IReadOnlyList<Bees.Pursuit> Pursuits => [];

    /// <summary>Bursts into pieces of fruit: cameras keep off.</summary>
    public virtual bool IsFruit => false;

    /// <summary>What was hit there falls off or vanishes, and the projectile in it.</summary>
    public virtual bool HidesProjectiles(Engine.Physics.Collider? hit) => false;

    /// <summary>What was hit there costs it no life.</summary>
    public virtual bool SparesLife(Engine.Physics.Collider? hit) => false;

    /// <summary>What a hit sets off there is worth watching for so many seconds, from so far away.</summary>
    public virtual (float Seconds, float Distance) Spectacle => default;

    /// <summary>What is looked at in its place once it has flown to pieces, from so far away.</summary>
    public virtual (SceneObject Thing, float Distance)? Remains => null;

    /// <summary>True when it stopped the model itself.</summary>
    public virtual bool StopAnimation() => false;

    /// <summary>True when it paused the model itself.</summary>
    public virtual bool PauseAnimation() => false;

    /// <summary>Plays at a share of its usual speed; 0 pauses.</summary>
    public virtual bool PauseAnimation(float factor) => false;
    public virtual bool IsAnimPause() => false;

    public virtual float idle() => 0;

    /// <summary>Takes alarm.</summary>
    public virtual float reaction() => 0;

    /// <summary>A hit that left so much life.</summary>
    public virtual float hit(ShootResult sr, ShootData data, int life, Vector2 direction) => 0;

    /// <summary>Seconds until the dead model is to be hidden; 0 for never.</summary>
    public virtual float death(ShootResult sr, ShootData data) => 0;
    public virtual float move() => 0;
    public virtual float attack() => 0;

    // ---- what onlookers do after a shot

    public virtual float MissAction() => 0;
    public virtual float CongratulateAction() => 0;
    public virtual float CongratulateHighAction() => 0;
    public virtual float CongratulateClapAction() => 0;

    public float PlayAnimation(TargetObjAniState anim, Vector2 direction, ShootResult? sr, ShootData? data, int life) => anim switch
    {
        TargetObjAniState.idle => idle(),
        TargetObjAniState.reaction => reaction(),
        TargetObjAniState.hit => hit(sr!, data!, life, direction),
        TargetObjAniState.death => death(sr!, data!),
        TargetObjAniState.move => move(),
        TargetObjAniState.attack => attack(),
        _ => 0,
    };
}
