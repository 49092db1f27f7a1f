using System.Collections.Concurrent;
using Windage.Engine.Assets;

namespace Windage.Engine.Animation;

public enum ParameterKind : byte { Float, Int, Bool, Trigger }

public readonly record struct AnimatorParameter(string Name, ParameterKind Kind, float Start);

/// <summary>A state machine as written in a file: parameters, states, and the ways between them. Shared by all who use it.</summary>
public sealed class AnimatorController
{
    static AnimatorController() => Resources.Register(new AssetKind<AnimatorController>("animators", [".xml"], Read));

    private readonly Dictionary<string, int> parameterIndex = [], stateIndex = [];
    private readonly ConcurrentDictionary<string, bool> complaints = [];

    internal AnimatorController(string name, AnimatorParameter[] parameters, AnimatorState[] states, int start, Dictionary<string, string> replacements)
    {
        (Name, Parameters, States, Start, Replacements) = (name, parameters, states, start, replacements);
        for (int i = 0; i < parameters.Length; i++)
            parameterIndex[parameters[i].Name] = i;
        // By whole path first, then by every tail of it, where the first state of that name counts.
        for (int i = 0; i < states.Length; i++)
            stateIndex[states[i].Path] = i;
        for (int i = 0; i < states.Length; i++)
            for (int dot = states[i].Path.IndexOf('.'); dot >= 0; dot = states[i].Path.IndexOf('.', dot + 1))
                stateIndex.TryAdd(states[i].Path[(dot + 1)..], i);
    }

    public static AnimatorController Read(string name, string file) => ControllerReader.Read(name, file);

    public string Name { get; }
    public IReadOnlyList<AnimatorParameter> Parameters { get; }

    /// <summary>Those that this file puts in place of others.</summary>
    public IEnumerable<string> OwnClips => Replacements.Values;

    internal AnimatorState[] States { get; }
    internal int Start { get; }
    internal Dictionary<string, string> Replacements { get; }

    /// <summary>True the first time, so that a mistake is logged once and not in every frame.</summary>
    internal bool Complains(string about) => complaints.TryAdd(about, true);

    /// <summary>−1 for an unknown name.</summary>
    internal int ParameterOf(string name) => parameterIndex.GetValueOrDefault(name, -1);

    /// <summary>By path or the end of one, with or without the layer's name before it; −1 for an unknown state.</summary>
    internal int StateOf(string path)
    {
        const string layer = "Base Layer.";
        return stateIndex.TryGetValue(path, out int found) ? found
            : path.StartsWith(layer, StringComparison.Ordinal) && stateIndex.TryGetValue(path[layer.Length..], out found) ? found : -1;
    }
}

/// <summary>One state: what it plays, how fast, where it leads, and whom it tells.</summary>
internal sealed class AnimatorState
{
    public required string Path { get; init; }

    /// <summary>One clip, or several with their places on the axes.</summary>
    public required AnimatorMotion[] Motions { get; init; }

    /// <summary>Parameters that blend between the motions; −1 for none.</summary>
    public int AxisX { get; init; } = -1;
    public int AxisY { get; init; } = -1;

    public float Speed { get; init; } = 1;

    /// <summary>A parameter that the speed is multiplied by; −1 for none.</summary>
    public int SpeedBy { get; init; } = -1;

    /// <summary>Plays as fast as its object really travels, so that feet stay where they are set.</summary>
    public bool Strides { get; init; }

    /// <summary>None follows the clip.</summary>
    public bool? Loops { get; init; }

    /// <summary>Begins anywhere in the clip, so that a herd does not move in step.</summary>
    public bool Anywhere { get; init; }

    public AnimatorTransition[] Transitions { get; set; } = [];
    public StateCall[] Calls { get; init; } = [];

    public string Word => Path[(Path.LastIndexOf('.') + 1)..];
}

/// <summary>The first clip that the model has is played; the others are for models that lack it.</summary>
internal readonly record struct AnimatorMotion(string[] Clips, float X, float Y);

internal enum Test : byte { Equal, Unequal, Above, Below, AtLeast, AtMost }

internal readonly record struct AnimatorCondition(int Parameter, Test Test, float Value)
{
    public bool Holds(float now) => Test switch
    {
        Test.Equal => now == Value,
        Test.Unequal => now != Value,
        Test.Above => now > Value,
        Test.Below => now < Value,
        Test.AtLeast => now >= Value,
        _ => now <= Value,
    };
}

internal sealed class AnimatorTransition
{
    public required int To { get; init; }
    public required AnimatorCondition[] Conditions { get; init; }
    public string Name { get; init; } = "";

    /// <summary>Share of the state that must have been played; negative for none.</summary>
    public float After { get; init; } = -1;
    public float Fade { get; init; }
    public float At { get; init; }

    /// <summary>Also leads from a state to itself.</summary>
    public bool Again { get; init; }
}

internal enum CallAt : byte { Enter, During, Exit }

/// <summary>A call of a method, or of none and a parameter set instead.</summary>
internal readonly record struct StateCall(CallAt When, float Time, string Method, object? Argument, int Parameter, float Value);
