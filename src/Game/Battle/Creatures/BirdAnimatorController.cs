using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Physics;

namespace Windage.Battle.Creatures;

/// <summary>
/// A bird of the level's flock: it flies, glides and dives from place to place round its group's middle. It steers in one frame of three and
/// spreads the step over them.
/// </summary>
public sealed class BirdAnimatorController : AnimationPlayer
{
    /// <summary>Seconds from its death until it falls limp, and until it is gone.</summary>
    private const float Limp = 0.1f, Gone = 5;

    private Animator animator = null!;
    private Ragdoll? ragdoll;
    private BirdInfoDefine? info;
    private string deadSound = "", featherEffect = "";
    private Vector3 wayPoint, step;
    private float speed, targetSpeed, damping, glideTimer, missed, modeIn = float.PositiveInfinity, usualAnimatorSpeed;
    private bool dived = true, glide;

    [Hidden] public LevelFlockController? levelFlock { get; set; }
    [Hidden] public int groupIndex { get; private set; }
    [Hidden] public bool dead { get; private set; }
    [Hidden] public bool pause { get; private set; }

    /// <summary>Heard now and then while it flies.</summary>
    [Hidden] public string flyInSkySound { get; private set; } = "";

    private static Dice Dice => World.Current.Dice;
    private SceneObject Model => animator.Object;

    protected override void OnCreated()
    {
        animator = Object.GetInChildren<Animator>(inactive: true)!;
        ragdoll = Object.GetInChildren<Ragdoll>(inactive: true);
    }

    /// <summary>Joins the flock. Without one it stays where it is.</summary>
    public void InitBird(BirdInfoDefine birdData)
    {
        if (info is not null || !levelFlock)
            return;
        info = birdData;
        groupIndex = levelFlock.AddBird(this);
        speed = info.MoveSpeed[0];
        TableData tables = DataManager.Instance.csvData;
        if (targetObj is not null && tables.GetTargetEffectConfigureByID(targetObj.m_targetData.ID) is { } effects)
            (deadSound, flyInSkySound, featherEffect) = (effects.deathSoundPath, effects.FlySoundPath, tables.GetEffectByID(effects.FeatherEffect)?.assetPath ?? "");
        dived = Dice.Chance(0.5f);
        Wander(0);
    }

    /// <summary>Looks for another place in so many seconds.</summary>
    public void Wander(float delay)
    {
        damping = Dice.Range(info!.Damping[0], info.Damping[1]);
        targetSpeed = Dice.Range(info.MoveSpeed[0], info.MoveSpeed[1]);
        modeIn = delay;
    }

    private void SetRandomMode()
    {
        modeIn = float.PositiveInfinity;
        wayPoint = levelFlock!.FindWaypoint(groupIndex);
        // Who has dived beats its wings to climb again.
        bool soars = !dived && Dice.Value < info!.GlideFrequency, dives = !dived && !soars && Dice.Value < info!.DiveFrequency && Object.Position.Y > info.DiveValue;
        (glide, dived) = (soars, dives);
        if (dives)
            wayPoint.Y -= info!.DiveValue;
        Show(soars || dives ? "Glide" : "Fly");
        if (!soars && !dives)
            SetAnimationSpeed(Dice.Range(info!.AnimationSpeed[0], info.AnimationSpeed[1]));
    }

    private void Show(string trigger)
    {
        animator.ResetTriggers();
        animator.SetTrigger(trigger);
    }

    private void SetAnimationSpeed(float value)
    {
        if (pause)
            usualAnimatorSpeed = value;
        else
            animator.Speed = value;
    }

    protected override void Tick()
    {
        if (info is null || pause || dead)
            return;
        if (levelFlock!.IsSteering)
            Steer(levelFlock.newDelta);
        Object.Position += step;
    }

    private void Steer(float time)
    {
        if ((modeIn -= time) <= 0)
            SetRandomMode();
        glideTimer = glide ? glideTimer + time : 0;
        if (info!.GlideMaxTime > 0 && glideTimer > info.GlideMaxTime)
        {
            glide = false;
            Show("Fly");
        }
        // One that keeps missing its place is let off ever farther from it.
        Vector3 place = Object.Position, way = wayPoint - place;
        missed += 2 * time;
        if (way.LengthSquared() < MathF.Pow(levelFlock!.spawnSphereWidth + missed, 2))
        {
            missed = 0;
            Wander(0);
        }
        if (way != default)
            Object.Rotation = Quaternion.Slerp(Object.Rotation, Angles.Look(way), Math.Min(time * damping, 1));
        if (Utils.CheckDistance(place, levelFlock.GetPosBuffer(groupIndex), levelFlock.spawnSphereWidth))
            levelFlock.SetFlockRandomPosition(groupIndex);
        speed += (targetSpeed - speed) * Math.Min(time * 2.5f, 1);
        step = Object.Forward * speed * time / LevelFlockController.updateDivisor;

        // A climbing bird keeps its body level.
        Vector3 turn = Model.LocalEuler;
        float level = way.Y > 0 ? -Angles.Signed(Object.LocalEuler.X) : 0;
        Model.LocalEuler = turn with { X = Angles.Signed(turn.X) + Angles.Between(turn.X, level) * Math.Min(time * 1.75f, 1) };
    }

    public void PauseBirdAnimation() => (pause, usualAnimatorSpeed, animator.Speed) = (true, animator.Speed, 0);
    public void RecoverBirdAnimation() => (pause, animator.Speed) = (false, usualAnimatorSpeed);

    // ---- its end

    public override float death(ShootResult sr, ShootData data)
    {
        if (deadSound.Length > 0)
            SoundManager.Instance.Play(deadSound);
        if (featherEffect.Length > 0)
            Global.CreateEffect($"Prefabs/Effect/{featherEffect}", Object.Position);
        if (levelFlock)
            levelFlock.RemoveBird(this);
        dead = true;
        Show("GroundDead");
        Game.DelayedCall(() => Fall(sr.hitNormal), Limp);
        Game.DelayedCall(() =>
        {
            if (this)
                targetObj!.DestroyTarget(false);
        }, Gone);
        return 10;
    }

    private void Fall(Vector3 way)
    {
        if (!this || !ragdoll)
            return;
        ragdoll.Fall();
        ragdoll.Velocity = (way + new Vector3(0, info?.DeadUp ?? 0, 0)) * (info?.DeadPower ?? 1);
    }
}
