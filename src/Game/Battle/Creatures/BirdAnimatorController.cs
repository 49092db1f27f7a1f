using Windage.Engine.Audio;

namespace Windage.Battle.Creatures;

/// <summary>
/// A bird of the level's flock: it flies, glides and dives from place to place round its group's middle, comes down where it may sit and flies
/// up again. In the air it steers in one frame of three and spreads the step over them.
/// </summary>
public sealed partial class BirdAnimatorController : AnimationPlayer
{
    /// <summary>How a bird begins: in the air, or sitting.</summary>
    private enum BirdInitState { Fly, Stand }

    private enum Doing { Flies, Approaches, Brakes, Stands, Rises }

    /// <summary>Seconds until a shot one falls limp, in the air and sitting, and until it is gone.</summary>
    private const float Limp = 0.1f, LimpStanding = 0.3f, Gone = 5;

    /// <summary>From so high above it the water is looked for.</summary>
    private const float AboveWater = 10;

    /// <summary>So much deeper than half of what it swam one lies in water that fell into it.</summary>
    private const float Soaked = 0.33f;

    private Animator animator = null!;
    private Ragdoll? ragdoll;
    private BirdInfoDefine? info;
    private Doing doing;
    private Vector3 wayPoint, step;
    private float speed, targetSpeed, damping, glideTimer, missed, modeIn = float.PositiveInfinity, usualAnimatorSpeed;
    private bool dived = true, glide;

    /// <summary>An effect for when it is shot, where its row names none.</summary>
    public string featherEffect { get; set; } = "feathers";

    [Hidden] public LevelFlockController? levelFlock { get; set; }
    [Hidden] public int groupIndex { get; private set; }
    [Hidden] public bool dead { get; private set; }
    [Hidden] public bool pause { get; private set; }

    /// <summary>Heard now and then while it flies, and when it is frightened; its row may name another.</summary>
    [Names<AudioClip>] public string flyInSkySound { get; set; } = "";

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
            (flyInSkySound, featherEffect) = (effects.FlySoundPath.Length > 0 ? effects.FlySoundPath : flyInSkySound, tables.GetEffectByID(effects.FeatherEffect)?.assetPath ?? featherEffect);
        if (info.BirdInitType == (int)BirdInitState.Stand)
        {
            Hide();
            return;
        }
        dived = Dice.Chance(0.5f);
        Wander(0);
    }

    /// <summary>Looks for another place in so many seconds. One that sits, or is about to, does not.</summary>
    public void Wander(float delay)
    {
        if (landing)
            return;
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
        switch (doing)
        {
            case Doing.Stands:
                ChangePose();
                break;
            case Doing.Rises:
                Rise();
                break;
            case Doing.Flies or Doing.Approaches:
                if (levelFlock!.IsSteering)
                    Steer(levelFlock.newDelta);
                Object.Position += step;
                break;
        }
    }

    private void Steer(float time)
    {
        Vector3 place = Object.Position, way = wayPoint - place;
        if (doing == Doing.Flies)
            FindWay(time, place, ref way);
        if (way != default)
            Object.Rotation = Quaternion.Slerp(Object.Rotation, Angles.Look(way), Math.Min(time * damping, 1));
        speed += (targetSpeed - speed) * Math.Min(time * 2.5f, 1);
        step = Object.Forward * speed * time / LevelFlockController.updateDivisor;

        // A climbing bird keeps its body level.
        Vector3 turn = Model.LocalEuler;
        float level = way.Y > 0 || landing ? -Angles.Signed(Object.LocalEuler.X) : 0;
        Model.LocalEuler = turn with { X = Angles.Signed(turn.X) + Angles.Between(turn.X, level) * Math.Min(time * 1.75f, 1) };
    }

    private void FindWay(float time, Vector3 place, ref Vector3 way)
    {
        if ((modeIn -= time) <= 0)
        {
            SetRandomMode();
            way = wayPoint - place;
        }
        glideTimer = glide ? glideTimer + time : 0;
        if (info!.GlideMaxTime > 0 && glideTimer > info.GlideMaxTime)
        {
            glide = false;
            Show("Fly");
        }
        // One that keeps missing its place is let off ever farther from it.
        missed += 2 * time;
        if (way.LengthSquared() < MathF.Pow(levelFlock!.spawnSphereWidth + missed, 2))
        {
            missed = 0;
            Wander(0);
        }
        if (Utils.CheckDistance(place, levelFlock.GetPosBuffer(groupIndex), levelFlock.spawnSphereWidth))
            levelFlock.SetFlockRandomPosition(groupIndex);
    }

    public void PauseBirdAnimation() => (pause, usualAnimatorSpeed, animator.Speed) = (true, animator.Speed, 0);
    public void RecoverBirdAnimation() => (pause, animator.Speed) = (false, usualAnimatorSpeed);

    // ---- its end

    public override float death(ShootResult sr, ShootData data)
    {
        if (featherEffect.Length > 0)
            Global.CreateEffect($"Prefabs/Effect/{featherEffect}", targetObj?.ModelCenter?.Position ?? Object.Position);
        if (levelFlock)
            levelFlock.RemoveBird(this);
        dead = true;
        Show("GroundDead");
        Game.DelayedCall(() => Fall(sr.hitNormal), doing == Doing.Stands ? LimpStanding : Limp);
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
        // From above, for it may swim; and also below land, for it may come down beside that.
        if (Rays.Cast(Object.Position + new Vector3(0, AboveWater, 0), -Vector3.UnitY, out Hit below, 500, Layers.Mask("SelfWater")))
        {
            (ragdoll.Water, ragdoll.Draught) = (below.Point.Y, (draught / 2 + Soaked) * Object.LossyScale.Y);
            TouchWater(below.Point.Y);
        }
        ragdoll.Fall();
        ragdoll.Velocity = (way + new Vector3(0, info?.DeadUp ?? 0, 0)) * (info?.DeadPower ?? 1);
    }
}
