/*
 * Plays clips by keeping a clock for each one and applying what the clip shows at that time. A
 * clip is bound to its targets when first played, measured or sampled, and only then are its
 * tracks and true length known. CrossFade picks the clip and stops rivals on its layer; Advance
 * then moves each playing clip on through Show, which applies the tracks, reports a changed pose
 * and sends events. Bones take another path: Show only notes the time seen, and Pose later mixes
 * the present and the previous bone clip from those notes.
 */
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>
/// Named clips that move the objects below it: poses, offsets, alpha, colours, fills, sprites, and the bones of its model. A missing clip
/// counts as 0 s.
/// </summary>
[Element("clip")]
public sealed class ClipPlayer : Component, IReadsElements, ICopied, IChecked, IBoneMover
{
    /// <summary>
    /// Runs parallel to names: index i in both is the same clip, so both must change together.
    /// </summary>
    private readonly List<Clip> clips = [];
    private readonly List<string> names = [];
    private ModelRenderer? body;
    private Posing? posing;
    /// <summary>
    /// The clip that holds the bones now, and the one it fades from. Stopping a clip does not clear
    /// them, so the last pose stays.
    /// </summary>
    private Clip? bones, bonesBefore;
    /// <summary>
    /// Full length of the bone fade and what is left of it, in seconds; the rest may fall below
    /// zero, which counts as done.
    /// </summary>
    private float boneFade, boneFadeLeft;

    /// <summary>In the order in which they are written; the first is the default.</summary>
    public IReadOnlyList<string> Clips => names;

    /// <summary>Played when the object wakes; several go by spaces, none plays nothing.</summary>
    public string Auto { get; set; } = "";

    /// <summary>Has all clips of its model too, under their own names.</summary>
    public bool OfModel { get; set; }

    /// <summary>Goes on while the game is held.</summary>
    public bool RealTime { get; set; }

    public bool IsPlaying()
    {
        foreach (Clip clip in clips)
            if (clip.Playing)
                return true;
        return false;
    }

    public bool IsPlaying(string clip) => Find(clip) is { Playing: true };

    /// <summary>None plays the default clip. Others of the same layer stop where they are. False when there is none.</summary>
    public bool Play(string? clip = null) => CrossFade(clip, 0);

    /// <summary>Only a model's bones and values that can be mixed fade; the rest changes at once.</summary>
    public bool CrossFade(string? clip, float seconds = 0.3f)
    {
        if (Find(clip) is not { } next)
            return false;
        // Rivals lose their time but not what they last showed, so a bone fade can still start
        // from the old pose.
        foreach (Clip other in clips)
            if (other != next && other.Playing && other.Sheet.Layer == next.Sheet.Layer)
                (other.Playing, other.Time) = (false, 0);
        // A backward clip at time 0 would end on its first step, so it begins at its far end.
        // Otherwise the time is left alone: a clip that is already playing goes on from where it
        // is.
        if (next.Speed < 0 && next.Time <= 0)
            next.Time = LengthOf(next);
        next.Playing = true;
        next.FadeLeft = seconds;
        Bind(next);
        if (next.Model is not null)
            posing = body!.LetMove(this);
        // Playing the clip that already has the bones starts no new bone fade. With no clip before
        // it there is nothing to fade from, so the new one counts whole at once.
        if (next.Model is not null && next != bones)
        {
            (bonesBefore, bones) = (bones, next);
            boneFade = boneFadeLeft = bonesBefore is null ? 0 : seconds;
        }
        // A step of zero sends no events and can't end the clip. Without a fade it shows the first
        // pose right away; with one, the tracks wait for the next Advance.
        Show(next, 0);
        return true;
    }

    /// <summary>None stops all. What they moved stays where it is.</summary>
    public void Stop(string? clip = null)
    {
        foreach (Clip one in clips)
            if (clip is null || one.Name == clip)
                (one.Playing, one.Time) = (false, 0);
    }

    public void Rewind(string? clip = null)
    {
        foreach (Clip one in clips)
            if (clip is null || one.Name == clip)
                one.Time = 0;
    }

    /// <summary>Shows the pose at a time without playing.</summary>
    public void Sample(string clip, float seconds)
    {
        if (Find(clip) is not { } found)
            return;
        // Must come before Model is read, as that is null until the clip is bound.
        Bind(found);
        if (found.Model is not null)
            (bones, bonesBefore, boneFadeLeft, posing) = (found, null, 0, body!.LetMove(this));
        // The clip's own time is only lent to Show and put back, so sampling doesn't disturb a
        // clip that is playing. With the fade cleared, the tracks apply in full.
        float time = found.Time;
        (found.Time, found.FadeLeft) = (seconds, 0);
        Show(found, 0);
        found.Time = time;
    }

    public float Length(string? clip = null) => Find(clip) is { } found ? LengthOf(found) : 0;

    /// <summary>Of one that nobody plays yet.</summary>
    public static float Length(Template clip) => ClipSheet.Of(clip.Root).Length;
    /// <summary>
    /// An empty name is ruled out first because Find would answer it with the default clip.
    /// </summary>
    public bool Has(string clip) => clip.Length > 0 && Find(clip) is not null;
    public float Speed(string clip) => Find(clip)?.Speed ?? 1;

    /// <summary>0 holds, negative plays backwards.</summary>
    public void SetSpeed(string clip, float speed)
    {
        if (Find(clip) is { } found)
            found.Speed = speed;
    }

    public void SetWrap(string clip, Repeat wrap)
    {
        if (Find(clip) is { } found)
            found.Wrap = wrap;
    }

    /// <summary>
    /// The raw time, not the place shown: a 2 s loop in its second round may answer 3.
    /// </summary>
    public float TimeOf(string clip) => Find(clip)?.Time ?? 0;

    public void SetTime(string clip, float seconds)
    {
        if (Find(clip) is { } found)
            found.Time = seconds;
    }

    public void Read(TemplateNode element) => Add(ClipSheet.Of(element), element.Name);

    /// <summary>A clip from a file of its own, whose root element is a clip; it replaces one of the same name.</summary>
    public void Add(string name, Template clip) => Add(ClipSheet.Of(clip.Root), name);

    private void Add(ClipSheet sheet, string name)
    {
        Clip clip = new(sheet, name);
        // A known name keeps its index, and so its rank as default if it was first. The new clip
        // starts unbound and not playing, even if the old one was playing.
        int known = names.IndexOf(name);
        if (known >= 0)
        {
            clips[known] = clip;
            return;
        }
        clips.Add(clip);
        names.Add(name);
    }

    void IChecked.Check()
    {
        foreach (Clip clip in clips)
        {
            // Binding here brings out missing targets and model clips before anything is played.
            Bind(clip);
            foreach (ClipEvent call in clip.Sheet.Events)
                if (!Object.Components.Any(c => Messages.Understands(c.GetType(), call.Method)))
                    throw clip.Sheet.Node.Mistake($"clip '{clip.Name}' calls '{call.Method}', which nothing on '{Object.PathFromRoot()}' has");
        }
        // Holds the last clip found, so an unknown name between two others doesn't hide a clash of
        // their layers.
        Clip? before = null;
        foreach (string name in Auto.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (!Has(name))
                Log.Warn($"'{Object.PathFromRoot()}' is to play a clip '{name}', which it hasn't");
            if (Find(name) is { } clip && before?.Sheet.Layer == clip.Sheet.Layer)
                throw clip.Sheet.Node.Mistake($"clip '{name}' cuts '{before.Name}' short as both begin at once: give it a layer of its own");
            before = Find(name) ?? before;
        }
    }

    void ICopied.CopyTo(Component copy)
    {
        // The sheets are shared, but each copy gets fresh clips: times, speeds and bindings are
        // not carried over.
        foreach (Clip clip in clips)
            ((ClipPlayer)copy).Add(clip.Sheet, clip.Name);
    }

    protected internal override void OnCreated()
    {
        if (!OfModel || Object.GetInChildren<ModelRenderer>(inactive: true)?.Model is not { } model)
            return;
        // Names already present are skipped, so a clip written in the element wins over the
        // model's. The others are wrapped in a made-up element and take the same way in as written
        // ones.
        foreach (ModelClip clip in model.Clips)
            if (!names.Contains(clip.Name))
                Read(new TemplateNode("clip", model.Name, 0) { Attributes = { new TemplateAttribute("n", clip.Name), new TemplateAttribute("model", clip.Name) } });
    }

    protected internal override void OnEnabled()
    {
        Object.World.Shared<ClipPlayers>().Add(this);
        foreach (string clip in Auto.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Play(clip);
    }

    protected internal override void OnDisabled()
    {
        Object.World.Shared<ClipPlayers>().Remove(this);
        // Unlike Stop this keeps the time, so a forward clip played again on enabling goes on from
        // there.
        foreach (Clip clip in clips)
            clip.Playing = false;
    }

    internal void Advance()
    {
        float delta = RealTime ? Time.UnscaledDelta : Time.Delta;
        if (delta <= 0)
            return;
        boneFadeLeft -= delta;
        // Events may play, stop and add clips.
        for (int i = 0; i < clips.Count; i++)
            if (clips[i].Playing)
                Show(clips[i], delta);
    }

    private void Show(Clip clip, float delta)
    {
        float length = clip.Length, before = clip.Time;
        clip.Time += delta * clip.Speed;
        // Only a real step can end a clip, and only one that plays once; backwards the end is 0.
        bool ended = clip.Wrap == Repeat.Once && (clip.Speed < 0 ? clip.Time <= 0 : clip.Time >= length) && delta > 0;
        if (ended)
            clip.Time = clip.Speed < 0 ? 0 : length;
        // The part of the remaining fade that this step covers. A fade of 0.3 s in steps of 0.1
        // gives 1/3, 1/2 and 1.
        float share = clip.FadeLeft > delta && delta > 0 ? delta / clip.FadeLeft : clip.FadeLeft > 0 && delta == 0 ? 0 : 1;
        clip.FadeLeft -= delta;
        clip.Seen = PlaceIn(clip);
        if (share > 0)
            foreach (ClipTrack track in clip.Tracks!)
                track.Apply(clip.Seen, share);
        if (clip.Model is not null)
            posing?.Changed();
        float after = clip.Time;
        // Reset before the events go out, so that a handler that plays this clip again isn't
        // undone. The end time was kept in a local for Tell.
        if (ended)
            (clip.Playing, clip.Time) = (false, 0);
        if (delta > 0)
            Tell(clip, before, after, ended);
    }

    /// <summary>Makes the calls of a clip that somebody else plays by samples.</summary>
    internal void Tell(string clip, float before, float after)
    {
        if (Find(clip) is { } found)
            Tell(found, before, after, ended: false);
    }

    private void Tell(Clip clip, float before, float after, bool ended)
    {
        float length = clip.Length;
        foreach (ClipEvent call in clip.Sheet.Events)
            if (Passes(call.Time))
                Messages.Send(Object, call.Method, call.Argument);
        if (clip.Model is { } model)
            foreach (ClipEvent call in model.Events)
                if (Passes(call.Time))
                    Messages.Send(Object, call.Method, call.Argument);

        bool Passes(float at)
        {
            // Playing backwards swaps the two, so the tests below can count on from not being
            // above to.
            var (from, to) = before <= after ? (before, after) : (after, before);
            // The span leaves out its upper end, so an event on the border of two steps is sent
            // once, by the later one. The last step has no later one and takes its end in too.
            if (clip.Wrap == Repeat.Once || length <= 0)
                return at >= from && (at < to || ended && at <= to);
            // Time isn't wrapped in loops, so this asks whether any repeat of the event falls in
            // the span. With length 2, event at 0.5 and a step from 1.9 to 2.6, it is 1 < 1.05:
            // the repeat at 2.5 is passed.
            return MathF.Ceiling((from - at) / length) < (to - at) / length;
        }
    }

    private static float PlaceIn(Clip clip)
    {
        float length = clip.Length;
        if (clip.Wrap == Repeat.Once || length <= 0)
            return clip.Time;
        // Floor keeps the fraction in range for negative times too: −0.5 in a 2 s loop shows 1.5.
        // In PingPong odd rounds run back: 2.5 is a quarter into round 1 and also shows 1.5.
        float rounds = clip.Time / length, way = rounds - MathF.Floor(rounds);
        return (clip.Wrap == Repeat.PingPong && (int)MathF.Floor(rounds) % 2 != 0 ? 1 - way : way) * length;
    }

    private float LengthOf(Clip clip)
    {
        Bind(clip);
        return clip.Length;
    }

    /// <summary>Finds what the clip moves, on first use: by then all of the tree is there.</summary>
    private void Bind(Clip clip)
    {
        // Tracks doubles as the mark that binding was done, even when it found nothing to move.
        if (clip.Tracks is not null)
            return;
        List<ClipTrack> tracks = [];
        foreach (ClipLine line in clip.Sheet.Lines)
            Bind(clip.Sheet, line, tracks);
        clip.Tracks = [.. tracks];
        clip.Length = clip.Sheet.Length;
        // The written length is a minimum; the latest track end, and later the model's clip, may
        // stretch it.
        foreach (ClipTrack track in tracks)
            clip.Length = Math.Max(clip.Length, track.End);
        if (clip.Sheet.Model.Length > 0)
            BindModel(clip);
    }

    /// <summary>What it can't move stays still; the rest of the clip is seen.</summary>
    private void Bind(ClipSheet sheet, ClipLine line, List<ClipTrack> tracks)
    {
        try
        {
            int index = 0;
            foreach (SceneObject target in TargetsOf(line))
            {
                // Each further target starts one Step later: with a delay of 0.5 and a step of 0.1
                // the third begins at 0.7.
                foreach (ClipKeys keys in line.Moves)
                    ClipTrack.Bind(target, keys, line.Delay + line.Step * index, line.Node, tracks);
                index++;
            }
        }
        catch (ContentException mistake) when (!Object.World.ThrowFaults)
        {
            sheet.Complain(mistake);
        }
    }

    private void BindModel(Clip clip)
    {
        body ??= Object.GetInChildren<ModelRenderer>(inactive: true);
        clip.Model = body?.Model?.Clip(clip.Sheet.Model);
        if (clip.Model is null)
        {
            ContentException mistake = clip.Sheet.Node.Mistake($"'{body?.Model?.Name ?? Object.PathFromRoot()}' has no clip '{clip.Sheet.Model}'");
            if (Object.World.ThrowFaults)
                throw mistake;
            clip.Sheet.Complain(mistake);
            return;
        }
        clip.Length = Math.Max(clip.Length, clip.Model.Length);
        // The model's own looping counts only where the element says nothing about it.
        if (clip.Model.Loops && clip.Sheet.Node["loop"] is null)
            clip.Wrap = Repeat.Loop;
    }

    private IEnumerable<SceneObject> TargetsOf(ClipLine line)
    {
        if (line.On.Length == 0)
            return [Object];
        bool all = line.On.EndsWith("/*", StringComparison.Ordinal) || line.On == "*";
        string path = all ? line.On[..^1].TrimEnd('/') : line.On;
        SceneObject found = path.Length == 0 ? Object : Object.Find(path) ?? throw line.Node.Mistake($"no '{path}' below '{Object.PathFromRoot()}'");
        return all ? found.Children.ToArray() : [found];
    }

    private Clip? Find(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return clips.Count > 0 ? clips[0] : null;
        for (int i = 0; i < names.Count; i++)
            if (names[i] == name)
                return clips[i];
        return null;
    }

    void IBoneMover.Pose(BonePose pose)
    {
        // With 0.1 s left of 0.3 the new clip weighs 2/3 and the old one 1/3. A fade of zero
        // length never reaches the division.
        float share = boneFadeLeft > 0 ? 1 - boneFadeLeft / boneFade : 1;
        if (share < 1)
            Mix(pose, bonesBefore, 1 - share);
        Mix(pose, bones, share);

        static void Mix(BonePose pose, Clip? clip, float weight)
        {
            // A share of the model's clip, not of the whole. Where tracks outlast the model it
            // exceeds 1, and the pose clamps it to the last frame.
            if (clip?.Model is { } model)
                pose.Mix(model, clip.Seen / model.Length, weight);
        }
    }

    /// <summary>
    /// One player's running state for a sheet. Length stays 0 and Tracks null until Bind has run,
    /// so Show must not come before it.
    /// </summary>
    private sealed class Clip(ClipSheet sheet, string name)
    {
        public readonly ClipSheet Sheet = sheet;
        public readonly string Name = name;
        public ClipTrack[]? Tracks;
        public ModelClip? Model;
        public Repeat Wrap = sheet.Wrap;
        public float Length, Time, Speed = sheet.Speed, FadeLeft;

        /// <summary>The time it shows; one that has ended stays on its last frame.</summary>
        public float Seen;
        public bool Playing;
    }
}

/// <summary>The enabled clip players of a world.</summary>
internal sealed class ClipPlayers() : Movers(static c => ((ClipPlayer)c).Advance());
