/*
 * Turns an animator's XML into an AnimatorController in which states and parameters refer to each
 * other by index. Replacements are read first; a file with a base takes everything else from that
 * base and is done. Otherwise the order matters: parameters come before states, which look them
 * up, and transitions come last, since they may lead to states written further down. Each file
 * gets its own reader, whose lists fill up during the one Read. What cannot be understood is
 * thrown as a ContentException with file and line.
 */
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Windage.Engine.Assets;

namespace Windage.Engine.Animation;

/// <summary>
/// Reads animator files. Machines nest states: their names make the path. A way (<c>to</c>) written in a state leads from there, one in a
/// machine from every state inside, one at the top from anywhere. A machine without a name only gathers states.
/// </summary>
internal sealed partial class ControllerReader
{
    private readonly string file;
    private readonly List<AnimatorParameter> parameters = [];
    /// <summary>
    /// A state's place in this list is the number that transitions and the start use, so the order
    /// must not change once they are read. The element is kept for finding the transitions
    /// afterwards.
    /// </summary>
    private readonly List<(AnimatorState State, XElement Element)> states = [];
    private readonly Dictionary<string, string> replacements = [];

    private ControllerReader(string file) => this.file = file;

    public static AnimatorController Read(string name, string file) => new ControllerReader(file).Read(name, XmlFile.Read(file));

    private AnimatorController Read(string name, XElement root)
    {
        // When a clip is named twice, the later entry wins.
        foreach (XElement replace in root.Elements("replace"))
            replacements[Need(replace, "clip")] = Need(replace, "by");
        // TryAdd leaves entries that exist, so this file's replacements go before those of the
        // base. Parameters, states and start are the base's own.
        if ((string?)root.Attribute("base") is { } other)
        {
            AnimatorController from = Resources.Load<AnimatorController>(other) ?? throw Mistake(root, $"no animator '{other}' to build on");
            foreach (var (clip, by) in from.Replacements)
                replacements.TryAdd(clip, by);
            return new AnimatorController(name, [.. from.Parameters], from.States, from.Start, replacements);
        }
        // An element is a parameter when its name is one of the ParameterKind names, in any case.
        foreach (XElement element in root.Elements())
            if (Enum.TryParse(element.Name.LocalName, ignoreCase: true, out ParameterKind kind))
                parameters.Add(new AnimatorParameter(Need(element, "n"), kind, Number(element, "value", 0)));
        ReadMachine(root, "");
        if (states.Count == 0)
            throw Mistake(root, "an animator needs at least one state");
        // The walk goes from the state outwards to the root, so a state's own ways stand before
        // those of its machines, and those at the top come last. An outer way is read anew for
        // each state below it.
        foreach (var (state, element) in states)
            state.Transitions = [.. element.AncestorsAndSelf().SelectMany(level => level.Elements("to")).Select(ReadTransition)];
        string? start = (string?)root.Attribute("start");
        // Without a start attribute the first state in document order begins.
        return new AnimatorController(name, [.. parameters], [.. states.Select(s => s.State)], start is null ? 0 : FindState(start, root), replacements);
    }

    /// <summary>
    /// The path carries its closing dot: state Walk in machine Ground becomes Ground.Walk. A
    /// machine without a name hands its path on unchanged.
    /// </summary>
    private void ReadMachine(XElement machine, string path)
    {
        foreach (XElement element in machine.Elements())
        {
            // Ways, replacements and parameters are let through without being read here, because
            // Read deals with them itself; other names are mistakes.
            if (element.Name == "machine")
                ReadMachine(element, (string?)element.Attribute("n") is { } name ? $"{path}{name}." : path);
            else if (element.Name == "state")
                states.Add((ReadState(element, path + Need(element, "n")), element));
            else if (element.Name != "to" && element.Name != "replace" && !Enum.TryParse(element.Name.LocalName, ignoreCase: true, out ParameterKind _))
                throw Mistake(element, $"<{element.Name}> is unknown here");
        }
    }

    private AnimatorState ReadState(XElement element, string path)
    {
        XElement? blend = element.Element("blend");
        List<AnimatorMotion> motions = [];
        foreach (XElement clip in blend?.Elements("clip") ?? [])
        {
            // One number places a clip on the first axis only: at="1" gives 1 and 0, at="1,0.5"
            // gives 1 and 0.5.
            string[] at = Need(clip, "at").Split(',');
            motions.Add(new AnimatorMotion(Words(Need(clip, "n")), ParseNumber(at[0], clip), at.Length > 1 ? ParseNumber(at[1], clip) : 0));
        }
        if ((string?)element.Attribute("clip") is { } single)
            motions.Add(new AnimatorMotion(Words(single), 0, 0));
        // An index of -1 means that no parameter is used. Loops stays null when the attribute is
        // missing, which differs from a written "0". Transitions are left for Read to fill in.
        return new AnimatorState
        {
            Path = path,
            Motions = [.. motions],
            AxisX = blend is null ? -1 : FindParameter(Need(blend, "x"), blend),
            AxisY = (string?)blend?.Attribute("y") is { } y ? FindParameter(y, blend) : -1,
            Speed = Number(element, "speed", 1),
            SpeedBy = (string?)element.Attribute("times") is { } by ? FindParameter(by, element) : -1,
            Strides = Flag(element, "strides") ?? false,
            Loops = Flag(element, "loop"),
            Anywhere = Flag(element, "anywhere") ?? false,
            Calls = [.. element.Elements().Where(e => e.Name.LocalName is "enter" or "during" or "exit").Select(ReadCall)],
        };
    }

    /// <summary>&lt;enter call="Method" arg="1"/&gt; or &lt;exit set="Parameter" to="1"/&gt;.</summary>
    private StateCall ReadCall(XElement element)
    {
        // Parse cannot meet a foreign word, since ReadState passes on only enter, during and exit.
        CallAt when = Enum.Parse<CallAt>(element.Name.LocalName, ignoreCase: true);
        float at = Number(element, "at", 0);
        // A call that sets a parameter has an empty method name; one that calls a method has
        // parameter -1.
        return (string?)element.Attribute("set") is { } parameter
            ? new StateCall(when, at, "", null, FindParameter(parameter, element), Number(element, "to", 0))
            : new StateCall(when, at, Need(element, "call"), ClipEvent.ParseArgument((string?)element.Attribute("arg")), -1, 0);
    }

    /// <summary>
    /// Commas part the conditions: "Speed &gt; 0.5, !Lying" gives two. Without a when attribute the
    /// list is empty.
    /// </summary>
    private AnimatorTransition ReadTransition(XElement element) => new()
    {
        To = FindState(Need(element, "state"), element),
        Name = (string?)element.Attribute("n") ?? "",
        Conditions = [.. ((string?)element.Attribute("when") ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(text => ReadCondition(text, element))],
        After = Number(element, "after", -1),
        Fade = Number(element, "fade", 0.2f),
        At = Number(element, "at", 0),
        Again = Flag(element, "again") ?? false,
    };

    /// <summary>"Speed &gt; 0.5", "State = 4", "Show" or "!Lying".</summary>
    private AnimatorCondition ReadCondition(string text, XElement at)
    {
        // The groups are the exclamation mark, the parameter, the comparison and the number; the
        // last two are there together or not at all.
        Match match = Condition().Match(text);
        if (!match.Success)
            throw Mistake(at, $"when=\"{text}\": expected a parameter, or a parameter, a comparison and a number");
        int parameter = FindParameter(match.Groups[2].Value, at);
        // A bare name asks for a value other than 0, one with an exclamation mark for exactly 0.
        if (match.Groups[3].Length == 0)
            return new AnimatorCondition(parameter, match.Groups[1].Length > 0 ? Test.Equal : Test.Unequal, 0);
        // The pattern admits no other comparisons, so the last case can only be "<=".
        Test test = match.Groups[3].Value switch
        {
            "=" or "==" => Test.Equal,
            "!=" => Test.Unequal,
            ">" => Test.Above,
            "<" => Test.Below,
            ">=" => Test.AtLeast,
            _ => Test.AtMost,
        };
        return new AnimatorCondition(parameter, test, ParseNumber(match.Groups[4].Value, at));
    }

    private int FindParameter(string name, XElement at) =>
        parameters.FindIndex(p => p.Name == name) is >= 0 and var found ? found : throw Mistake(at, $"no parameter '{name}'");

    /// <summary>
    /// A full path goes before an ending, so a top state Walk is preferred to Ground.Walk. The dot
    /// in the ending keeps Walk from finding Ground.SlowWalk. Among several endings the first in
    /// document order is taken.
    /// </summary>
    private int FindState(string path, XElement at)
    {
        int found = states.FindIndex(s => s.State.Path == path);
        if (found < 0)
            found = states.FindIndex(s => s.State.Path.EndsWith($".{path}", StringComparison.Ordinal));
        return found >= 0 ? found : throw Mistake(at, $"no state '{path}'");
    }

    private string Need(XElement element, string attribute) =>
        (string?)element.Attribute(attribute) ?? throw Mistake(element, $"<{element.Name}> needs {attribute}=\"…\"");

    /// <summary>
    /// Only a missing attribute gives the fallback; one that is there but unreadable is a mistake.
    /// </summary>
    private float Number(XElement element, string attribute, float otherwise) =>
        (string?)element.Attribute(attribute) is { } text ? ParseNumber(text, element) : otherwise;

    private float ParseNumber(string text, XElement at) =>
        Values.Number(text, out float value) ? value : throw Mistake(at, $"'{text}' is no number");

    /// <summary>
    /// Null means not written, so that callers choose their own default. Any text but "0" counts as
    /// true.
    /// </summary>
    private static bool? Flag(XElement element, string attribute) => (string?)element.Attribute(attribute) is { } text ? text != "0" : null;

    private static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private ContentException Mistake(XElement at, string problem) => new(file, ((IXmlLineInfo)at).LineNumber, problem);

    /// <summary>
    /// Longer comparisons stand before their first characters. With "&gt;" tried first,
    /// "Speed&gt;=2" would match as "&gt;" and the number "=2".
    /// </summary>
    [GeneratedRegex(@"^(!?)\s*(\w+)\s*(?:(==|=|!=|>=|<=|>|<)\s*(\S+))?$")]
    private static partial Regex Condition();
}
