/*
 * Steers one deer by routines. Graze loops between resting and walking to a random point near
 * home; Flee takes its place after a shot, runs, waits, walks home and then goes over into Graze.
 * Startle and Die both stop the running routine first, so that two never steer the agent at once,
 * and once the deer is dead neither does anything. Go and Act hand each change on to the animator.
 */
using System.Collections;
using Windage.Engine.Audio;
using Windage.Engine.Navigation;

namespace Windage.Ui.Menus.Start;

/// <summary>Grazes round the place where it was put, wanders a little, and runs from a shot until it feels safe.</summary>
[Requires(typeof(Agent)), Requires(typeof(AudioSource))]
public sealed class GrazingDeer : Component
{
    private const int Rest = 1, Alarmed = 2, Moving = 4, Dead = 7;

    /// <summary>How far from its home it grazes. Homes lie farther apart, so that the herd stays spread.</summary>
    private const float Roams = 8;

    // Its own, so that a herd behind a menu changes nothing in the battle that follows.
    private Dice dice = null!;
    private Agent agent = null!;
    private Animator animator = null!;
    private Vector3 home;
    private float walk, run;

    public bool IsDead { get; private set; }

    protected override void OnStart()
    {
        // The seed is the X position in hundredths: a deer at X 12.5 gets 1250, and rolls the same
        // each time it is put there.
        dice = new Dice((int)(Object.Position.X * 100));
        agent = Require<Agent>();
        animator = Object.GetInChildren<Animator>()!;
        Model model = Object.GetInChildren<ModelRenderer>()!.Model!;
        (walk, run) = (model.Clip("walk")!.GroundSpeed, model.Clip("run")!.GroundSpeed);
        agent.Radius = 4;
        agent.Warp(Object.Position);
        home = Object.Position;
        Act(Rest, 1);
        StartRoutine(Graze());
    }

    /// <summary>Something loud or deadly happened there.</summary>
    public void Startle(Vector3 from)
    {
        if (IsDead)
            return;
        StopRoutines();
        StartRoutine(Flee(from));
    }

    public void Die()
    {
        if (IsDead)
            return;
        IsDead = true;
        StopRoutines();
        agent.ClearPath();
        agent.Enabled = false;
        Act(Dead, agent.Velocity.Length() > walk * 1.5f ? 1 : 2);
    }

    private IEnumerator Graze()
    {
        while (true)
        {
            Act(Rest, dice.Range(0, 4) == 0 ? 2 : 1);
            yield return Wait.Seconds(dice.Range(3f, 9f));
            // Where no path is found it starts the loop over, and so rests again before the next
            // try.
            if (!agent.GoTo(home + new Vector3(dice.Range(-Roams, Roams), 0, dice.Range(-Roams, Roams))))
                continue;
            Go(walk, 0);
            yield return Wait.While(() => agent.HasPath);
        }
    }

    private IEnumerator Flee(Vector3 from)
    {
        agent.ClearPath();
        Act(Alarmed, 1);
        if (dice.Range(0, 3) == 0)
            Require<AudioSource>().PlayOnce(Resources.Load<AudioClip>("deer_bark"));
        yield return Wait.Seconds(dice.Range(0.25f, 0.9f));
        Vector3 away = Object.Position - from;
        // The random part is added before normalizing, so it bends the flight from a near shot far
        // more than from a distant one: 0.4 sideways at 100 units is under a quarter of a degree.
        // The fixed 0.35 also keeps the vector from being zero when the shot fell on the deer's
        // own spot.
        away = Vector3.Normalize(away with { Y = 0 } + new Vector3(dice.Range(-0.4f, 0.4f), 0, 0.35f));
        // Tries 190, 160, 130, 100 and 70 units, and stops at the first that the agent accepts.
        for (float far = 190; far > 40 && !agent.GoTo(Object.Position + away * far); far -= 30)
        {
        }
        Go(run, 1);
        yield return Wait.While(() => agent.HasPath);
        Act(Alarmed, 1);
        yield return Wait.Seconds(dice.Range(4f, 8f));
        agent.GoTo(home);
        Go(walk, 0);
        yield return Wait.While(() => agent.HasPath);
        yield return Graze();
    }

    private void Go(float speed, float gait)
    {
        agent.Speed = speed;
        animator.SetFloat("MoveSpeed", gait);
        Act(Moving, 0);
    }

    private void Act(int state, int child)
    {
        animator.SetInt("State", state);
        animator.SetInt("ChildState", child);
    }
}
