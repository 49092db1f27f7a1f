/*
 * Plays the states of an animator controller: it keeps time, follows transitions, sends events and
 * mixes clips into a pose. Advance is the step: it measures the pace, may Enter another state
 * through FollowWays, and moves the times on with Move. The pose is made apart from that, when
 * Pose is called through IBoneMover, from previous or kept and current. Both sides rest on
 * MotionsOf, which finds a state's clips, and Weigh, which shares the weight among them. An empty
 * states array means that Restart has yet to run.
 */
using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

public sealed partial class Animator : IBoneMover, IChecked
{
    private AnimatorState[] states = [];
    /// <summary>
    /// One entry for each state, null until MotionsOf first needs it; emptied when the controller
    /// starts afresh or the model changes.
    /// </summary>
    private Motion[]?[] motions = [];
    private Playing current, previous;
    private AnimatorTransition? way;
    /// <summary>
    /// Seconds: the whole fade, and what is left of it.
    /// </summary>
    private float fade, fadeLeft;

    /// <summary>What a fade comes from when it broke into another one, or what a state without clips holds.</summary>
    private BonePose? kept, spare;
    /// <summary>
    /// While true, kept takes the place of previous in the mix, and previous stands still.
    /// </summary>
    private bool holdsKept;

    private ModelRenderer? body;
    private Model? shape;
    private Posing? posing;
    private Dictionary<string, string>? replacements;
    private Vector3 lastPlace;
    private float pace;

    /// <summary>
    /// A looping state at a Time of 2.25 is a quarter into its third round.
    /// </summary>
    private struct Playing
    {
        public int State;

        /// <summary>In plays of the state.</summary>
        public float Time;
    }

    /// <summary>A clip of the model, or one of the clip player beside it.</summary>
    private readonly record struct Motion(ModelClip? Model, string Name, float Length, float X, float Y);

    /// <summary>False without a controller.</summary>
    private bool Prepare()
    {
        if (states.Length == 0 && Controller is not null)
            Restart();
        return states.Length > 0;
    }

    private void Restart()
    {
        states = Controller?.States ?? [];
        motions = [];
        (fadeLeft, way, holdsKept, previous) = (0, null, false, default);
        if (Controller is null)
            return;
        if (values.Length != Controller.Parameters.Count)
            values = new float[Controller.Parameters.Count];
        // Set before Begin, because its enter calls may change parameters, and that must last.
        for (int i = 0; i < values.Length; i++)
            values[i] = Controller.Parameters[i].Start;
        lastPlace = Object.Position;
        current = new Playing { State = Controller.Start };
        Begin(0);
    }

    private void Enter(int state, float seconds, float at, AnimatorTransition? by)
    {
        Motion[] next = MotionsOf(state);
        // The pose has to be kept before current and previous change, as it is mixed from them. A
        // break into a running fade needs it because a fade has just two sides; a state without
        // clips needs it to have something to show.
        if (seconds > 0 && (fadeLeft > 0 || holdsKept) || next.Length == 0)
            KeepPose();
        holdsKept = holdsKept && seconds > 0 || next.Length == 0;
        (previous, way) = (current, by);
        current = new Playing { State = state };
        fade = fadeLeft = seconds;
        // Exit calls come when current is already the new state, so what they trigger sees that
        // one.
        Call(CallAt.Exit, previous.State);
        StateExited?.Invoke(states[previous.State].Path);
        Begin(at);
    }

    private void Begin(float at)
    {
        AnimatorState state = states[current.State];
        // A start time of 0 lets an Anywhere state begin at a random point; another value is kept.
        current.Time = at == 0 && state.Anywhere ? Object.World.Shared<Animators>().Dice.Value : at;
        posing?.Changed();
        Call(CallAt.Enter, current.State);
        StateEntered?.Invoke(state.Path);
    }

    /// <summary>Mixes what is seen now into a pose of its own.</summary>
    private void KeepPose()
    {
        if (posing is null)
            return;
        // Pose may read kept while it mixes, so the result goes into spare and the two then change
        // places.
        spare ??= new BonePose(posing.Pose.Skeleton);
        spare.Begin();
        ((IBoneMover)this).Pose(spare);
        (kept, spare) = (spare, kept);
        holdsKept = true;
    }

    internal void Advance(float delta)
    {
        if (delta <= 0 || Speed == 0 || !Prepare())
            return;
        if (body && !ReferenceEquals(body.Model, shape))
            TakeShape();
        MeasurePace(delta);
        FollowWays();
        delta *= Speed;
        if (fadeLeft > 0)
        {
            if (!holdsKept)
                Move(ref previous, delta, tells: false);
            // Negative Speed plays clips backwards, but a fade still runs towards its end.
            fadeLeft -= MathF.Abs(delta);
            // A state without clips goes on holding the kept pose after the fade.
            if (fadeLeft <= 0 && MotionsOf(current.State).Length > 0)
                holdsKept = false;
        }
        Move(ref current, delta, tells: true);
        posing?.Changed();
    }

    private void FollowWays()
    {
        // The first open transition wins, and a step takes one at most.
        foreach (AnimatorTransition next in states[current.State].Transitions)
        {
            if (next.To == current.State && !next.Again || !IsOpen(next))
                continue;
            // Triggers are used up only when the transition is taken, and before Enter, so that
            // one set by an enter call stays.
            foreach (AnimatorCondition condition in next.Conditions)
                if (Controller!.Parameters[condition.Parameter].Kind == ParameterKind.Trigger)
                    values[condition.Parameter] = 0;
            Enter(next.To, next.Fade, next.At, next);
            return;
        }
    }

    private bool IsOpen(AnimatorTransition next)
    {
        // A negative After means no waiting. Played backwards, a Time of 0.2 counts as 0.8 played.
        if (next.After >= 0)
        {
            // Played backwards, a state is through when it is back at its beginning.
            float played = SpeedOf(states[current.State]) * Speed < 0 ? 1 - current.Time : current.Time;
            if (played < next.After)
                return false;
        }
        foreach (AnimatorCondition condition in next.Conditions)
            if (!condition.Holds(values[condition.Parameter]))
                return false;
        return true;
    }

    /// <summary>
    /// With tells false, for the state being left, only the time moves: no events are sent and no
    /// clip player is driven.
    /// </summary>
    private void Move(ref Playing playing, float delta, bool tells)
    {
        AnimatorState state = states[playing.State];
        Motion[] moves = MotionsOf(playing.State);
        Span<float> weights = stackalloc float[moves.Length];
        Weigh(state, moves, weights);
        float length = 0, ground = 0;
        int main = -1;
        for (int i = 0; i < moves.Length; i++)
        {
            length += weights[i] * moves[i].Length;
            ground += weights[i] * (moves[i].Model?.GroundSpeed ?? 0);
            if (main < 0 || weights[i] > weights[main])
                main = i;
        }
        // Time counts plays, so seconds are divided by the mean length: clips of 1 and 2 seconds
        // at equal shares give 1.5, and 0.3 seconds move Time by 0.2 at speed 1.
        float rate = SpeedOf(state) / (length > 0 ? length : 1);
        // Keeps the steps in line with the ground: a pace of 3 over a ground speed of 2 plays 1.5
        // times as fast.
        if (state.Strides && ground > 0)
            rate *= Math.Clamp(pace / ground, 0.4f, 2.5f);
        bool loops = state.Loops ?? main >= 0 && (moves[main].Model?.Loops ?? false);
        float before = playing.Time;
        // A pose held at an end turns round at once.
        if (!loops)
            before = rate * delta < 0 ? Math.Min(before, 1) : Math.Max(before, 0);
        playing.Time = before + rate * delta;
        if (!tells)
            return;
        // What is sent below may change current, to which playing refers here; these copies keep
        // the step's own values, and the During calls stop once the state has changed.
        int entered = playing.State;
        float after = playing.Time;
        if (main >= 0 && moves[main].Model is { } clip)
        {
            foreach (ClipEvent call in clip.Events)
                if (Passes(call.Time / clip.Length, before, after, loops))
                    Messages.Send(Object, call.Method, call.Argument);
        }
        else if (main >= 0 && moves[main].Name.Length > 0 && Get<ClipPlayer>() is { } player)
        {
            float seconds = moves[main].Length;
            player.Sample(moves[main].Name, Place(after, loops) * seconds);
            player.Tell(moves[main].Name, before * seconds, after * seconds);
        }
        foreach (StateCall call in state.Calls)
            if (call.When == CallAt.During && current.State == entered && Passes(call.Time, before, after, loops))
                Make(call);
    }

    /// <summary>Whether a moment of the clip lies on the way from one time to the other, in any of its rounds.</summary>
    private static bool Passes(float at, float before, float after, bool loops)
    {
        if (after < before)
            (before, after) = (after, before);
        if (!loops)
            return at >= before && at < after;
        // From 0.9 to 1.2, a moment at 0.1 passes, as Ceiling(0.8) = 1 is less than 1.1; one at
        // 0.5 does not, as 1 is not less than 0.7. The start counts and the end does not, so a
        // moment on the border of two steps passes once.
        return MathF.Ceiling(before - at) < after - at;
    }

    private void Call(CallAt when, int state)
    {
        foreach (StateCall call in states[state].Calls)
            if (call.When == when)
                Make(call);
    }

    private void Make(in StateCall call)
    {
        if (call.Parameter >= 0)
            values[call.Parameter] = call.Value;
        else
            Messages.Send(Object, call.Method, call.Argument);
    }

    private float SpeedOf(AnimatorState state) => state.SpeedBy < 0 ? state.Speed : state.Speed * values[state.SpeedBy];

    /// <summary>
    /// Seconds for one play at the present weights, without the animator's Speed; infinite when the
    /// state stands still.
    /// </summary>
    private float LengthOf(in Playing playing)
    {
        AnimatorState state = states[playing.State];
        Motion[] moves = MotionsOf(playing.State);
        Span<float> weights = stackalloc float[moves.Length];
        Weigh(state, moves, weights);
        float length = 0, speed = MathF.Abs(SpeedOf(state));
        for (int i = 0; i < moves.Length; i++)
            length += weights[i] * moves[i].Length;
        return speed > 0 ? length / speed : float.PositiveInfinity;
    }

    /// <summary>How fast the object travels over the ground, in its own size.</summary>
    private void MeasurePace(float delta)
    {
        Vector3 place = Object.Position, step = place - lastPlace;
        lastPlace = place;
        float size = MathF.Abs(Object.LossyScale.Y);
        // Height is left out. The average below takes delta * 8 of the difference: 0.4 of it in a
        // step of 0.05 seconds, all of it from 0.125 seconds on.
        float now = size > 0 ? MathF.Sqrt(step.X * step.X + step.Z * step.Z) / (delta * size) : 0;
        // Bodies move in steps of another length than the frames, so a single frame says little.
        pace += (now - pace) * Math.Min(delta * 8, 1);
    }

    // ---- clips

    private void TakeShape()
    {
        // Clips and kept poses belong to the old model, so they are dropped.
        motions = [];
        shape = body!.Model;
        posing = body.LetMove(this);
        (kept, spare, holdsKept) = (null, null, false);
    }

    private Motion[] MotionsOf(int state)
    {
        if (motions.Length == 0)
            motions = new Motion[states.Length][];
        return motions[state] ??= FindMotions(states[state]);
    }

    private Motion[] FindMotions(AnimatorState state) => [.. state.Motions.Select(m => FindMotion(m, state))];

    private Motion FindMotion(in AnimatorMotion wanted, AnimatorState state)
    {
        foreach (string name in wanted.Clips)
            if (FindClip(name) is { Length: > 0 } found)
                return found with { X = wanted.X, Y = wanted.Y };
        string whose = body ? body.Model?.Name ?? Object.Name : Object.Name;
        if (Controller!.Complains($"{whose} {state.Path}"))
            Log.Warn($"animator '{Controller.Name}', state '{state.Path}': '{whose}' has no clip '{string.Join("' or '", wanted.Clips)}'");
        // This empty motion still gives the state a length and keeps its place among the weights;
        // Mix leaves it out.
        return new Motion(null, "", 1, wanted.X, wanted.Y);
    }

    private Motion FindClip(string name)
    {
        // The controller's replacement comes first, and its result is looked up in the animator's
        // own. The model's clips go before those of the clip player; a default Motion, of length
        // 0, means not found.
        name = Controller?.Replacements.GetValueOrDefault(name, name) ?? name;
        name = replacements?.GetValueOrDefault(name, name) ?? name;
        if ((body ??= Get<ModelRenderer>())?.Model is { } model && model.Clip(name) is { } clip)
            return new Motion(clip, name, clip.Length, 0, 0);
        return Get<ClipPlayer>() is { } player && player.Has(name) ? new Motion(null, name, player.Length(name), 0, 0) : default;
    }

    void IChecked.Check()
    {
        // Looks for the clips just to have missing ones warned of; the result is not stored.
        foreach (AnimatorState state in Controller?.States ?? [])
            FindMotions(state);
    }

    void IBoneMover.Pose(BonePose pose)
    {
        if (states.Length == 0)
            return;
        // Eases in and out: with a quarter of the fade done, the share is 0.25 * 0.25 * 2.5, about
        // 0.16.
        float share = fadeLeft > 0 ? 1 - fadeLeft / fade : 1;
        share = share * share * (3 - 2 * share);
        if (holdsKept && kept is not null)
            pose.Mix(kept, MotionsOf(current.State).Length == 0 ? 1 : 1 - share);
        else if (share < 1)
            Mix(pose, previous, 1 - share);
        Mix(pose, current, share);
    }

    private void Mix(BonePose pose, in Playing playing, float weight)
    {
        AnimatorState state = states[playing.State];
        Motion[] moves = MotionsOf(playing.State);
        Span<float> weights = stackalloc float[moves.Length];
        Weigh(state, moves, weights);
        for (int i = 0; i < moves.Length; i++)
            if (weights[i] > 0 && moves[i].Model is { } clip)
                pose.Mix(clip, Place(playing.Time, state.Loops ?? clip.Loops), weight * weights[i]);
    }

    /// <summary>
    /// With loops 2.25 becomes 0.25 and -0.25 becomes 0.75; without, they become 1 and 0.
    /// </summary>
    private static float Place(float time, bool loops) => loops ? time - MathF.Floor(time) : Math.Clamp(time, 0, 1);

    /// <summary>Shares of the clips around the point that the parameters name; they sum to one and change without a jump.</summary>
    private void Weigh(AnimatorState state, Motion[] moves, Span<float> weights)
    {
        if (moves.Length == 1)
        {
            weights[0] = 1;
            return;
        }
        Vector2 point = new(state.AxisX < 0 ? 0 : values[state.AxisX], state.AxisY < 0 ? 0 : values[state.AxisY]);
        float sum = 0;
        for (int i = 0; i < moves.Length; i++)
        {
            Vector2 own = new(moves[i].X, moves[i].Y);
            float least = 1;
            // A clip's share falls from 1 at its own point to 0 at another's, and the least over
            // the others counts: with clips at 0, 1 and 3 and the point at 0.25, the shares are
            // 0.75, 0.25 and 0. Clips at the same point skip each other, which avoids dividing by
            // 0.
            for (int j = 0; j < moves.Length; j++)
            {
                Vector2 other = new Vector2(moves[j].X, moves[j].Y) - own;
                if (j != i && other != Vector2.Zero)
                    least = Math.Min(least, 1 - Vector2.Dot(point - own, other) / other.LengthSquared());
            }
            weights[i] = Math.Max(least, 0);
            sum += weights[i];
        }
        for (int i = 0; i < moves.Length; i++)
            weights[i] = sum > 0 ? weights[i] / sum : 1f / moves.Length;
    }
}
