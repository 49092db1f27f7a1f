using Windage.Engine.Input;

namespace Windage.DevTools;

/// <summary>Plays battles as a person does, by touches alone: leads on from the panels before them, draws, moves the crosshair to where it should be, lets go.</summary>
public sealed class Marksman : Component
{
    /// <summary>Pixels that the finger moves aside for each degree that the aim is off, and at most.</summary>
    private const float PixelsByDegree = 60, Farthest = 260;

    /// <summary>Pixels that it moves for each degree while a machine gun fires.</summary>
    private const float Swing = 1.5f;

    /// <summary>Degrees at which the aim is good enough.</summary>
    private const float Steady = 0.06f, SteadyForPellets = 0.5f;

    /// <summary>Seconds from letting go to the shot, those by which the view trails the finger, and how fast a target may be to be still the same one.</summary>
    private const float Lag = 0.07f, Trailing = 0.16f, Fastest = 100;

    /// <summary>What is near needn't be struck so exactly, nor what is about to be gone: units beside the wanted place, and more for each that it moves in a second.</summary>
    private const float CloseEnough = 0.25f, Hurry = 0.03f;

    /// <summary>How high a wasted shot goes over its animal: by the unit of distance, and at least.</summary>
    private const float OverShare = 0.08f, OverLeast = 15;

    /// <summary>Units that nobody minds for one more point.</summary>
    private const float Far = 100;

    /// <summary>How likely a shot at supplies or at a heart has to hit it.</summary>
    private const float Worthwhile = 0.4f;

    /// <summary>Degrees between two that one load of pellets takes.</summary>
    private const float OneLoad = 2.2f;

    /// <summary>How much of what it sees in a tick changes its mind about a target's speed.</summary>
    private const float Glance = 0.12f;

    // A touch is answered a tick or two after it.
    private const int Answered = 5;

    /// <summary>Ticks that he holds the weapon up at most.</summary>
    private const int MostPatient = 900;

    private Shooter? shooter;
    private (Vector3 Place, Vector3 Speed, float Time) seen;
    private float rested;
    private int held;
    private Vector2? finger;
    private bool onButton;

    /// <summary>Seconds that it looks about before each shot.</summary>
    public float Patience { get; set; }

    /// <summary>Lets go once the aim is right; otherwise it goes on looking.</summary>
    public bool Fires { get; set; } = true;

    /// <summary>Otherwise it presses and lets go, and the shot goes where the aim rests.</summary>
    public bool Moves { get; set; } = true;

    /// <summary>Where to shoot; at what a sensible player would take next unless told otherwise.</summary>
    [Hidden] public Func<Shooter, Vector3?> Aim { get; set; } = Next;
    [Hidden] public int Shots { get; private set; }

    /// <summary>Its finger, in pixels from the bottom left; touch 0 unless told otherwise.</summary>
    [Hidden] public Action<Vector2, TouchPhase> Touch { get; set; } = static (place, phase) => World.Current.Shared<TouchState>().Feed(0, place, phase);

    /// <summary>A touch would be answered.</summary>
    public static bool IsReady(Shooter? shooter) => shooter is { status: not Shooter.Shoot_Status.Disable, VisionOk: true, bulletFlying: false } && !ShootMediator.isMatch && !DragProcessor.is_dragging
        && shooter.armCtrl?.shooterWeapon?.animatorState is FPSShooterWeapon.AnimatorState.Idle or FPSShooterWeapon.AnimatorState.Ready or FPSShooterWeapon.AnimatorState.Aim;

    protected override void Tick()
    {
        if (!shooter)
            shooter = Object.World.Scenes.FindComponent<Shooter>();
        if (finger is { } at)
        {
            if (onButton || !shooter || ++held > Answered && shooter.status is not (Shooter.Shoot_Status.Drawing or Shooter.Shoot_Status.Aiming))
                Lift(at);
            else if (shooter.mCurPlayer?.weaponType == WeaponType.Machinegun)
            {
                Sweep(shooter, at);
            }
            else if (Fires && held > MostPatient)
            {
                // Some birds never come where a sure hand would shoot.
                Lift(at);
                Shots++;
            }
            else if (Aim(shooter) is not { } place)
            {
                // Gone behind something: the view waits where it is.
                Feed(Thumb, TouchPhase.Moved);
            }
            else if (Steer(shooter, place) && Fires && shooter.aimStatus == Shooter.Aiming_Status.Aim_End)
            {
                Lift(at);
                Shots++;
            }
        }
        else if (EntryPanels.Next() is { } next)
        {
            onButton = (rested += Time.Delta) >= Patience;
            if (onButton)
                Feed(next.Object.Rect!.ScreenPoint, TouchPhase.Began);
        }
        else if (!IsReady(shooter))
            rested = 0;
        else if ((rested += Time.Delta) >= Patience && Aim(shooter!) is not null)
            Feed(Thumb, TouchPhase.Began);
    }

    /// <summary>A machine gun turns as far as the finger moves, and fires all the while. Now and then the finger is set down anew.</summary>
    private void Sweep(Shooter shooter, Vector2 at)
    {
        if (Aim(shooter) is not { } place || (at - Thumb).Length() > Screen.Width)
        {
            Lift(at);
            Shots++;
            return;
        }
        Vector3 eye = shooter.eyeCamera.Object.Position, aim = Angles.ToEuler(Angles.Look(shooter.Object.FindDeep("cross_center")!.Position - eye)), wanted = Angles.ToEuler(Angles.Look(place - eye));
        Feed(at + new Vector2(Angles.Between(aim.Y, wanted.Y), -Angles.Between(aim.X, wanted.X)) * Swing, TouchPhase.Moved);
    }

    private static Vector2 Thumb => new(Screen.Width * 0.5f, Screen.Height * 0.37f);

    /// <summary>Who is called away takes his finger with him.</summary>
    protected override void OnDisabled()
    {
        if (finger is { } at)
            Lift(at);
        // A battle that is over would be kept for his sake.
        shooter = null;
    }

    private void Lift(Vector2 at)
    {
        Feed(at, TouchPhase.Ended);
        finger = null;
        (rested, held, onButton) = (0, 0, false);
    }

    private void Feed(Vector2 place, TouchPhase phase)
    {
        finger = place;
        Touch(place, phase);
    }

    /// <summary>Moves the finger towards where the aim should go; true once it is there.</summary>
    private bool Steer(Shooter shooter, Vector3 place)
    {
        if (!Moves)
            return true;
        Vector3 eye = shooter.eyeCamera.Object.Position, aim = shooter.Object.FindDeep("cross_center")!.Position - eye;
        Vector3 moves = Speed(place), wind = WindManager.Instance.WindWithRotation(shooter.Object.Parent ?? shooter.Object) / aim.Length();
        Vector2 aside = Off(Lag + Trailing) * PixelsByDegree;
        if (aside.Length() > Farthest)
            aside *= Farthest / aside.Length();
        Feed(Thumb + aside, TouchPhase.Moved);
        float enough = MathF.Max(Steady, (CloseEnough + Hurry * moves.Length()) / Vector3.Distance(eye, place) * Angles.ToDegrees);
        return Off(Lag).Length() < (shooter.mCurPlayer!.weaponType.IsShotgun() ? SteadyForPellets : enough);

        // Degrees from the aim to where the target will be then.
        Vector2 Off(float later)
        {
            Vector3 there = place + moves * later - eye, way = Angles.ToEuler(Angles.Look(aim)), wanted = Angles.ToEuler(Angles.Look(there - wind * there.Length()));
            return new Vector2(Angles.Between(way.Y, wanted.Y), -Angles.Between(way.X, wanted.X));
        }
    }

    /// <summary>Of the target that is aimed at, as one sees it who doesn't mind that it bobs; none for another one than before.</summary>
    private Vector3 Speed(Vector3 place)
    {
        float since = Time.Now - seen.Time;
        Vector3 moved = place - seen.Place;
        Vector3 speed = since > 0 && moved.Length() < since * Fastest ? Vector3.Lerp(seen.Speed, moved / since, Glance) : Vector3.Zero;
        seen = (place, speed, Time.Now);
        return speed;
    }

    /// <summary>For who is to hit nothing.</summary>
    public static Vector3? Sky(Shooter shooter) => shooter.eyeCamera.Object.Position + new Vector3(20, 60, 200);

    /// <summary>The same for who wants to see the animals: well over the next of them.</summary>
    public static Vector3? Over(Shooter shooter) => Next(shooter) is { } place
        ? place + new Vector3(0, MathF.Max(Vector3.Distance(place, shooter.eyeCamera.Object.Position) * OverShare, OverLeast), 0) : Sky(shooter);

    /// <summary>What a sensible player with a sure hand shoots at next.</summary>
    public static Vector3? Next(Shooter shooter) => Next(shooter, 0);

    /// <summary>
    /// Of the targets that can be seen the animal that comes for the player, else what counts most of all that the level asks for, and the
    /// nearest of those, but bees, drums and supplies before them. A hand that is off by so many degrees takes what it is likely to fell, and
    /// of boards, fruit and blocks that hold others, the one that brings most on average. None while all are hidden.
    /// </summary>
    public static Vector3? Next(Shooter shooter, float tremble)
    {
        Vector3 eye = shooter.eyeCamera.Object.Position;
        (float Rank, Vector3 Place)? chosen = null;
        List<TargetObject> all = shooter.targetMgr!.GetRoundTargets(shooter.mCurPlayer!.curRound);
        foreach (TargetObject target in all)
        {
            bool helps = target.aniPlayer is TargetHoneyFlyingEffectSecond or SupplyBox || target.aniPlayer is BoomController && !target.isRealTarget;
            if (target.s_isDead || !target.m_objShape.ActiveInTree)
                continue;
            (Vector3 place, float chance, float fells) = Reckon(target, eye, tremble, shooter.mCurPlayer!.weaponType.IsShotgun());
            Vector3 way = place - eye;
            // Whoever would hardly hit the bullets leaves them alone.
            helps &= target.aniPlayer is not SupplyBox || chance > Worthwhile;
            int takes = Collapse.Promise(target, all);
            if (!helps && takes == 0 && !(target.isRealTarget && IsWanted(target)))
                continue;
            // Nobody shoots at an apple on a head that moves.
            if (target.FatherObj?.aniPlayer is TargetExplodEffect { IsCalm: false })
                continue;
            int more = 0;
            if (shooter.mCurPlayer.weaponType.IsShotgun() && !Attacks(target) && Beside(target, eye, way, all) is { } second)
            {
                more = second.IsRing ? Best(second).score : second.m_targetData.Value;
                place = eye + Vector3.Normalize(Vector3.Normalize(way) + Vector3.Normalize(PlaceOf(second) - eye)) * way.Length();
                way = place - eye;
            }
            float distance = way.Length(), rank = Attacks(target) ? float.MinValue : helps ? float.MinValue / 2
                : target.IsRing ? -MathF.Max(Worth(target, distance * tremble * Angles.ToRadians) + more, takes * chance)
                : distance - (target.m_targetData.Value + more) * Far * fells;
            if ((chosen is null || rank < chosen.Value.Rank) && Shown(target, place, eye) is { } shown)
                chosen = (rank, shown);
        }
        return chosen?.Place;
    }

    /// <summary>Where a hand that is off by so many degrees shoots at it, how likely it hits that, and how likely it fells it so.</summary>
    private static (Vector3 Place, float Chance, float Fells) Reckon(TargetObject target, Vector3 eye, float tremble, bool pellets)
    {
        TargetColliderEntity best = Best(target);
        Vector3 place = PlaceOf(target);
        float off = Vector3.Distance(eye, place) * tremble * Angles.ToRadians, chance = best.collider is null ? 1 : Chance(best.collider, off);
        if (target.IsRing || off <= 0 || pellets)
            return (place, chance, 1);
        int harm = Math.Max(CacheDataClass.GetWeiLi(), 1);
        // Who would rarely hit the heart is glad of any hit, unless the hunt wants the heart.
        if (chance < Worthwhile && Largest(target) is { } trunk && ConditionManager.Instance.IsWanted(Location.None))
            (place, chance) = (trunk.Bounds.Center, Chance(trunk, off));
        else
            harm *= Math.Max(best.score, 1);
        return (place, chance, MathF.Pow(chance, (target.m_life + harm - 1) / harm));
    }

    /// <summary>That place if it can be seen. An animal comes out again; of whoever stays behind something any other part will do.</summary>
    private static Vector3? Shown(TargetObject target, Vector3 place, Vector3 eye)
    {
        if (!IsHidden(place, eye))
            return place;
        if (!target.normalBehavior && target.targetCtrl)
            foreach (TargetColliderEntity zone in target.targetCtrl.colliders)
                if (zone.score > 0 && zone.collider.Object.ActiveInTree && !IsHidden(zone.collider.Bounds.Center, eye))
                    return zone.collider.Bounds.Center;
        return null;
    }

    private static bool IsHidden(Vector3 place, Vector3 eye) =>
        Rays.Cast(eye, Vector3.Normalize(place - eye), out _, Vector3.Distance(eye, place), Layers.Mask("Wall", "Ground"));

    /// <summary>What a shot at it brings on average to a hand that is off by up to so many units. Its zones are named from the outermost in.</summary>
    private static float Worth(TargetObject target, float off)
    {
        float sum = 0;
        int outside = 0;
        if (target.targetCtrl)
            foreach (TargetColliderEntity zone in target.targetCtrl.colliders)
                if (zone.score > outside)
                {
                    sum += (zone.score - outside) * Chance(zone.collider, off);
                    outside = zone.score;
                }
        return sum;
    }

    private static float Chance(Collider zone, float off) => off > 0 ? MathF.Min(MathF.Pow(RadiusOf(zone) / off, 2), 1) : 1;

    /// <summary>The middle of what counts most in it.</summary>
    public static Vector3 PlaceOf(TargetObject target) => Best(target).collider is { } zone ? zone.Bounds.Center : target.transCenter.Position;

    /// <summary>Units from there to its nearest edge.</summary>
    public static float RadiusOf(TargetObject target) => Best(target).collider is { } zone ? RadiusOf(zone) : 0;

    private static Collider? Largest(TargetObject target)
    {
        Collider? largest = null;
        if (target.targetCtrl)
            foreach (TargetColliderEntity zone in target.targetCtrl.colliders)
                if (zone.score > 0 && zone.collider.Object.ActiveInTree && (largest is null || RadiusOf(zone.collider) > RadiusOf(largest)))
                    largest = zone.collider;
        return largest;
    }

    private static float RadiusOf(Collider zone) => MathF.Min(zone.Bounds.Size.X, zone.Bounds.Size.Y) / 2;

    /// <summary>Another one that stands so near to it, as the player sees them, that one load of pellets takes both.</summary>
    private static TargetObject? Beside(TargetObject target, Vector3 eye, Vector3 way, List<TargetObject> all) => all.Find(other =>
        other != target && !other.s_isDead && other.isRealTarget && other.m_objShape.ActiveInTree && Angles.Between(way, PlaceOf(other) - eye) < OneLoad);

    /// <summary>Nobody comes for the player yet, but some animal would if it were hurt. The dead come anyway.</summary>
    public static bool WouldProvoke(Shooter shooter)
    {
        List<TargetObject> all = shooter.targetMgr!.GetRoundTargets(shooter.mCurPlayer!.curRound).FindAll(static target => !target.s_isDead && target.m_objShape.ActiveInTree);
        return all.TrueForAll(static target => target.normalBehavior is { } and not ZombieBehavior && !Attacks(target)) && all.Exists(static target => target.m_targetData.AttackWeight > 0);
    }

    private static bool Attacks(TargetObject target) => target.normalBehavior is { animatorController.behaviorType: NormalAnimatorController.BehaviorType.Attack };

    /// <summary>In a hunt only what is still missing, and whoever comes too near.</summary>
    private static bool IsWanted(TargetObject target) => Attacks(target) || ConditionManager.Instance.IsWanted(target.m_targetData.Type);

    /// <summary>The place that counts most: the middle of a ring, the heart of an animal.</summary>
    private static TargetColliderEntity Best(TargetObject target)
    {
        TargetColliderEntity best = default;
        if (target.targetCtrl)
            foreach (TargetColliderEntity zone in target.targetCtrl.colliders)
                // A limb that has been shot off is hidden.
                if (zone.collider.Object.ActiveInTree && (zone.score > best.score || zone.score == best.score && zone.location == Location.Heart))
                    best = zone;
        return best;
    }
}
