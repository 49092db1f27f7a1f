using System.Runtime.CompilerServices;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Animation;

/// <summary>One clip as written in a template. All copies of the template share it.</summary>
internal sealed class ClipSheet
{
    private static readonly ConditionalWeakTable<TemplateNode, ClipSheet> Known = [];

    private readonly HashSet<string> complaints = [];

    private ClipSheet(TemplateNode node)
    {
        Node = node;
        Wrap = node["loop"] switch { null or "0" => Repeat.Once, "pingpong" => Repeat.PingPong, _ => Repeat.Loop };
        Speed = Number(node, "speed", 1);
        Layer = (int)Number(node, "layer", 0);
        Length = Number(node, "length", 0);
        Model = node["model"] ?? "";
        List<ClipLine> lines = [];
        List<ClipEvent> events = [];
        foreach (TemplateNode child in node.Children)
        {
            if (child.Tag == "k")
                lines.Add(new ClipLine(child));
            else if (child.Tag == "event")
                events.Add(new ClipEvent(Number(child, "at", 0), child["call"] ?? throw child.Mistake("<event> needs call=\"…\""), ClipEvent.ParseArgument(child["arg"])));
            else
                throw child.Mistake($"<{child.Tag}> is unknown in a clip");
        }
        (Lines, Events) = ([.. lines], [.. events]);
    }

    public TemplateNode Node { get; }
    public Repeat Wrap { get; }
    public float Speed { get; }

    /// <summary>Playing a clip stops the others of its layer.</summary>
    public int Layer { get; }

    /// <summary>At least this long, also when its last key comes earlier.</summary>
    public float Length { get; }

    /// <summary>A clip of the model on or below the player's object that plays along.</summary>
    public string Model { get; }
    public ClipLine[] Lines { get; }
    public ClipEvent[] Events { get; }

    /// <summary>Once, however many copies of the template play it.</summary>
    public void Complain(ContentException mistake)
    {
        if (complaints.Add(mistake.Message))
            Log.Error(mistake.Message);
    }

    public static ClipSheet Of(TemplateNode node) => Known.GetValue(node, static n => new ClipSheet(n));

    public static float Number(TemplateNode node, string attribute, float otherwise) => node[attribute] is not { } text ? otherwise
        : Values.Number(text, out float value) ? value : throw node.Mistake($"{attribute}=\"{text}\" is no number");
}

/// <summary>What one line of a clip moves: <c>&lt;k on="Card/Stars/*" delay=".3" step=".18" scale="0:2.2 .22:1 in"/&gt;</c>.</summary>
internal sealed class ClipLine
{
    public ClipLine(TemplateNode node)
    {
        Node = node;
        On = node["on"] ?? "";
        Delay = ClipSheet.Number(node, "delay", 0);
        Step = ClipSheet.Number(node, "step", 0);
        Moves = [.. node.Attributes.Where(a => a.Name is not ("on" or "delay" or "step")).Select(a => new ClipKeys(a.Name, a.Value, node))];
    }

    public TemplateNode Node { get; }
    public string On { get; }
    public float Delay { get; }

    /// <summary>Each next one of several targets begins this much later.</summary>
    public float Step { get; }
    public ClipKeys[] Moves { get; }
}

/// <summary>The keys of one member: times, values as written, and how each is approached.</summary>
internal sealed class ClipKeys
{
    private readonly TemplateNode node;
    private readonly string[] texts;
    private readonly Ease[] eases;
    private Array? values;

    public ClipKeys(string member, string text, TemplateNode node)
    {
        (Member, this.node) = (member, node);
        List<float> times = [];
        List<string> texts = [];
        List<Ease> eases = [];
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            int colon = word.IndexOf(':');
            if (colon >= 0 && Values.Number(word.AsSpan(0, colon), out float time))
            {
                times.Add(time);
                texts.Add(word[(colon + 1)..]);
                eases.Add(Ease.OutQuad);
            }
            else if (eases.Count > 0 && Easing.TryParse(word, out Ease ease))
                eases[^1] = ease;
            else
                throw node.Mistake($"{member}: '{word}' is neither a key such as 0.5:1 nor an ease");
        }
        if (times.Count == 0)
            throw node.Mistake($"{member} has no keys");
        (Times, this.texts, this.eases) = ([.. times], [.. texts], [.. eases]);
    }

    public string Member { get; }
    public float[] Times { get; }

    public T[] ValuesOf<T>() => Read(Parse<T>);

    /// <summary>Worked out once for all copies of the template.</summary>
    public T[] Read<T>(Func<string, T> parse)
    {
        if (values is T[] known)
            return known;
        T[] read = [.. texts.Select(parse)];
        values = read;
        return read;
    }

    public T Parse<T>(string text) =>
        Values.TryParse(typeof(T), text, out object? value, out string expected) ? (T)value! : throw node.Mistake($"{Member}: '{text}': expected {expected}");

    /// <summary>The key passed last, and how far the way to the next one has come.</summary>
    public int Seek(float time, out float between)
    {
        int key = 0;
        while (key + 1 < Times.Length && time >= Times[key + 1])
            key++;
        between = key + 1 < Times.Length && time > Times[key] ? eases[key + 1].At((time - Times[key]) / (Times[key + 1] - Times[key])) : 0;
        return key;
    }
}
