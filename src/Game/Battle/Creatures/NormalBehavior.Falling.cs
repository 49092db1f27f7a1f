namespace Windage.Battle.Creatures;

public partial class NormalBehavior
{
    /// <summary>What is left of its speed, and for how many seconds.</summary>
    private const float Stumbling = 0.5f, StumbleTime = 0.5f;

    /// <summary>How hard a dying animal's back is pushed to the side; 1 is a rifle shot.</summary>
    private const float Topple = 1.2f;

    /// <summary>How deep one that dies in water lies in it, and from how high above its feet the water's surface is looked for.</summary>
    private const float Draught = 0.8f, AboveWater = 10;

    /// <summary>On land so high above the water it still reaches that as it falls.</summary>
    private const float Bank = 1.5f;

    /// <summary>One that dies on its way to the player falls before him, not over him: so much room its last steps take, in units, and so fast it slows down then.</summary>
    private const float LastRun = 30, Brakes = 8;

    private Ragdoll? ragdoll;
    private Routine? recovery;
    private Action? s_deathCall;

    public bool HasRagdoll => ragdoll;

    /// <summary>As it falls and lies.</summary>
    public virtual BestView? BestView => ragdoll?.BestView;

    /// <summary>The ground takes it back, and hides it.</summary>
    public virtual bool Sinks => false;

    private void RagdollManagerInitialize()
    {
        if (ragdoll)
            ragdoll.Settled += SinkOnce;
    }

    /// <summary>It lies, as animals do that rest.</summary>
    public bool IsLieDown() => animatorController && animatorController.animator.GetBool("AnimalLieDown");

    /// <summary>Staggers away from a hit, then runs.</summary>
    public void Hit(Vector2 direction)
    {
        StopNavWork();
        if (animatorController)
            animatorController.Hit(direction.X, direction.Y, NewRun);
    }

    /// <summary>
    /// The part that was struck gives way. One that stands staggers and runs, one that lies gets up and runs; one that runs stumbles, and may
    /// think of another place to flee to; one that strikes strikes on.
    /// </summary>
    public void RagdollManagerHit(Vector3 position, Vector3 direction, float hitPower, Vector2 side)
    {
        if (!animatorController || !ragdoll)
            return;
        animatorController.IsLame = true;
        ragdoll.HitPart(position, direction * hitPower);
        if (animatorController.animator.IsIn("Attack.Attack01"))
            return;
        if (IsLieDown())
        {
            Bolt();
            return;
        }
        if (!isMoving || !agent || !animatorController.Runs)
        {
            Hit(side);
            return;
        }
        agent.Speed *= Stumbling;
        Game.CancelCall(recovery);
        recovery = Game.DelayedCall(Recover, StumbleTime);
    }

    private void Recover()
    {
        if (!IsLiving || !isMoving || !animatorController || !animatorController.Runs)
            return;
        ResetEscPointData();
        ChooseGoal();
        SetSpeed(m_run);
    }

    /// <summary>Seconds that it runs on before it falls.</summary>
    public float LastSteps => ragdoll ? ragdoll.LastSteps : 0;

    /// <summary>Struck in the heart or the lungs it still runs a little before it falls.</summary>
    public void TakeLastSteps()
    {
        if (ragdoll)
            ragdoll.LastSteps = World.Current.Dice.Range(0.5f, 0.75f);
    }

    /// <summary>Falls: the part next to the place takes the hit, the whole body is swept along. Calls when it lies still.</summary>
    public void RagdollManagerDeath(Vector3 position, Vector3 direction, float pointPower, float globalPower, Action deathCall)
    {
        Game.CancelCall(recovery);
        s_deathCall = deathCall;
        if (IsLieDown() && animatorController!.animator.IsIn("Idle.Normal.Behavior") && FoldedLegs() is { } legs)
            ragdoll!.Lock(legs);
        Vector3 above = Object.Position + new Vector3(0, AboveWater, 0);
        // The water goes on below the land: on its bank a head may come to lie in it.
        bool floats = Rays.Cast(above, -Vector3.UnitY, out Hit below, AboveWater + Bank, Layers.Mask("SelfWater"));
        (ragdoll!.Water, ragdoll.Draught) = (floats ? below.Point.Y : float.MinValue, Draught * Object.LossyScale.Y);
        if (floats)
            Afloat.Hold(Object, targetObject?.ModelCenter ?? Object, below.Point.Y);
        Vector3 toPlayer = (Victim - Object.Position) with { Y = 0 };
        float room = Math.Max(toPlayer.Length() - GetOffset(), 0);
        if (room < LastRun && Vector3.Dot(toPlayer, Object.Forward) > 0)
            ragdoll.LastSteps = 0;
        ragdoll.Fall(direction * pointPower, position, direction * globalPower);
        if (ragdoll.Velocity is var speed && Vector3.Dot(speed, toPlayer) > 0 && speed.Length() > MathF.Sqrt(2 * Brakes * room))
            ragdoll.Velocity = Vector3.Normalize(speed) * MathF.Sqrt(2 * Brakes * room);
        // On four stiff legs it might stay standing: its back goes over to the side to which it was pushed.
        float side = Vector3.Dot(direction, Object.Right) is var across && MathF.Abs(across) > 0.05f ? MathF.Sign(across) : World.Current.Dice.Chance(0.5f) ? 1 : -1;
        ragdoll.Fall(Object.Right * side * Topple, (hpRoot ? hpRoot : Object).Position);
    }

    /// <summary>The limbs that stay bent when one that lay down dies.</summary>
    private string[]? FoldedLegs() =>
        targetObject?.m_targetData is { boneProfileID: > 0 } row && GlobalConstans.LieDownAnimalIDs.Contains(row.ID)
        && DataManager.Instance.csvData.GetAnimalProfileByID(row.boneProfileID) is { } limbs
            ? [limbs.leftElbow, limbs.rightElbow, limbs.leftKnee, limbs.rightKnee, limbs.leftArm, limbs.rightArm, limbs.leftHips, limbs.rightHips]
            : null;

    private void SinkOnce()
    {
        Action? call = s_deathCall;
        s_deathCall = null;
        call?.Invoke();
    }
}
