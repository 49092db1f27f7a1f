using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>
/// Plays a model's clips by a state machine from a file. States are named by path: "Idle.Normal.Behavior". A state counts as entered when the
/// fade to it begins. Without a model of its own it moves what the clips of the <see cref="ClipPlayer"/> beside it move.
/// </summary>
[Tag("animator")]
public sealed partial class Animator : Component
{
    private float[] values = [];

    /// <summary>Another one begins at its start, with its own parameters.</summary>
    public AnimatorController? Controller
    {
        get;
        set
        {
            field = value;
            if (Listening)
                Restart();
        }
    }

    /// <summary>0 freezes.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Sent with the state's path.</summary>
    public event Action<string>? StateEntered, StateExited;

    public void SetFloat(string parameter, float value) => Set(parameter, value);
    public void SetInt(string parameter, int value) => Set(parameter, value);
    public void SetBool(string parameter, bool value) => Set(parameter, value ? 1 : 0);

    /// <summary>Stays set until a way that asks for it is taken.</summary>
    public void SetTrigger(string parameter) => Set(parameter, 1);
    public void ResetTrigger(string parameter) => Set(parameter, 0);

    public void ResetTriggers()
    {
        for (int i = 0; i < values.Length; i++)
            if (Controller!.Parameters[i].Kind == ParameterKind.Trigger)
                values[i] = 0;
    }

    public float GetFloat(string parameter) => Find(parameter) is >= 0 and var index ? values[index] : 0;
    public int GetInt(string parameter) => (int)GetFloat(parameter);
    public bool GetBool(string parameter) => GetFloat(parameter) != 0;
    public bool HasParameter(string parameter) => Find(parameter) >= 0;

    /// <summary>At once, from a normalised time; a missing state is logged.</summary>
    public void Play(string state, float at = 0) => CrossFade(state, 0, at);

    public void CrossFade(string state, float seconds, float at = 0)
    {
        if (Prepare() && Controller!.StateOf(state) is var found)
        {
            if (found >= 0)
            {
                // Whoever was asked last moves the bones: clips may be played on the same model by name.
                if (body)
                    posing = body.LetMove(this);
                Enter(found, seconds, at, null);
            }
            else
                Log.Warn($"animator '{Controller.Name}' of '{Object.PathFromRoot()}' has no state '{state}'");
        }
    }

    /// <summary>The path or the end of one, such as its last word.</summary>
    public bool IsIn(string state)
    {
        ReadOnlySpan<char> path = State, asked = state;
        if (asked.StartsWith("Base Layer."))
            asked = asked["Base Layer.".Length..];
        return path.EndsWith(asked) && (path.Length == asked.Length || path[^(asked.Length + 1)] == '.');
    }

    public string State => Prepare() ? states[current.State].Path : "";

    /// <summary>1 is one full play; goes on rising in loops and past the end.</summary>
    public float StateTime => Prepare() ? current.Time : 0;

    /// <summary>In seconds, at the speed at which it plays.</summary>
    public float StateLength => Prepare() ? LengthOf(current) : 0;
    public bool IsInTransition => fadeLeft > 0;

    /// <summary>"Empty -> Move" for states whose last words these are, or the name that the file gives the way.</summary>
    public bool IsInTransitionNamed(string name)
    {
        if (!IsInTransition)
            return false;
        if (way is { Name.Length: > 0 })
            return way.Name == name;
        const string arrow = " -> ";
        string from = states[previous.State].Word, to = states[current.State].Word;
        return name.Length == from.Length + arrow.Length + to.Length && name.StartsWith(from, StringComparison.Ordinal)
            && name.EndsWith(to, StringComparison.Ordinal) && name.AsSpan(from.Length, arrow.Length).SequenceEqual(arrow);
    }

    /// <summary>Plays another clip wherever this one is asked for.</summary>
    public void ReplaceClip(string clip, string by)
    {
        (replacements ??= [])[clip] = by;
        motions = [];
    }

    /// <summary>In seconds; 0 for a clip that the model lacks.</summary>
    public float ClipLength(string clip) => FindClip(clip).Length;

    private void Set(string parameter, float value)
    {
        if (Find(parameter) is >= 0 and var index)
            values[index] = value;
        else if (Controller?.Complains(parameter) == true)
            Log.Warn($"animator '{Controller.Name}' has no parameter '{parameter}'");
    }

    private int Find(string parameter) => Prepare() ? Controller!.ParameterOf(parameter) : -1;

    protected internal override void OnEnabled()
    {
        Object.World.Shared<Animators>().Add(this);
        Prepare();
        body = Get<ModelRenderer>();
        if (body && Controller is not null)
            TakeShape();
        posing?.Changed();
    }

    protected internal override void OnDisabled()
    {
        Object.World.Shared<Animators>().Remove(this);
        if (body)
            body.StopMoving(this);
        // What was hidden as a whole comes back fresh: a target that is set up again stands, whatever it died of.
        if (!Object.ActiveInTree)
            states = [];
    }
}
