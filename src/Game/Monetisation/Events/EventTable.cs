/*
 * Turns one reported event into the reports that a given reader should get, as the lines of
 * events.csv say. The constructor reads and checks the file line by line, so that For can rely on
 * what it finds in the two dictionaries. Readers come through Shared, which reads the file on
 * first use and keeps the result. If the file can't be used, an empty table takes its place, and
 * For then yields nothing.
 */
using System.Globalization;

namespace Windage.Monetisation.Events;

/// <summary>The file content/events.csv: the name and the values with which each event reaches its readers.</summary>
public sealed class EventTable
{
    public const string FileName = "events.csv", Game = "game", Social = "social";

    private static readonly Lazy<EventTable> Lazily = new(ReadOwn);

    private readonly Dictionary<GameEvent, Form[]> forms = [];
    private readonly Dictionary<GameEvent, string[]> arguments = [];

    public EventTable(string file)
    {
        List<(GameEvent What, Form Form)> all = [];
        foreach (CsvLine line in Csv.Read(ContentFile.ReadText(file)).Skip(1))
        {
            if (line.Cells is not [var name, var takes, var to, var sentAs, var keys, var sum, var when])
                throw new ContentException(file, line.Number, "an event has seven cells");
            if (!Enum.TryParse(name, out GameEvent what))
                throw new ContentException(file, line.Number, $"nothing reports '{name}'");
            // The first line of an event settles its argument names and their order; the keys of
            // its later lines are checked against that one.
            arguments.TryAdd(what, takes.Split(' ', StringSplitOptions.RemoveEmptyEntries));
            // Keys "level=id;medal" become the pairs (level, id) and (medal, medal). The sum cell
            // counts as set by any text in it, whatever the text says.
            Form form = new(to, sentAs, [.. keys.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(Pair)], sum.Length > 0, when);
            // A text with a brace is a pattern for Fill and passes unchecked; an empty one passes
            // too.
            if (form.Keys.Select(static key => key.Value).Append(when).FirstOrDefault(text => text.Length > 0 && !text.Contains('{') && !arguments[what].Contains(text)) is { } wrong)
                throw new ContentException(file, line.Number, $"'{wrong}' is no argument of {name}");
            all.Add((what, form));
        }
        foreach (var group in all.GroupBy(static each => each.What, static each => each.Form))
            forms[group.Key] = [.. group];
        // With a line for each event, forms[what] in For can't miss once the arguments were found.
        foreach (GameEvent what in Enum.GetValues<GameEvent>())
            if (!forms.ContainsKey(what))
                throw new ContentException(file, 1, $"there is no line for {what}");
    }

    private EventTable() { }

    public static EventTable Shared => Lazily.Value;

    /// <summary>How many arguments it is reported with.</summary>
    public int ArgumentsOf(GameEvent what) => arguments[what].Length;

    /// <summary>Without a readable list nothing is reported, and play goes on.</summary>
    private static EventTable ReadOwn()
    {
        try
        {
            return new EventTable(Resources.Content.Find(FileName) ?? throw new ContentException(FileName, 1, "there is no such file"));
        }
        catch (ContentException mistake)
        {
            Log.Error(mistake.Message);
            return new EventTable();
        }
    }

    /// <summary>The events as this reader gets them.</summary>
    public IEnumerable<Report> For(string reader, GameEvent what, object[] values)
    {
        // An empty table leaves here. As this is an iterator, neither this nor the check below
        // runs until the caller enumerates.
        if (!arguments.TryGetValue(what, out string[]? names))
            yield break;
        if (values.Length != names.Length)
        {
            Log.Error($"{what} is not reported: it takes {names.Length} arguments, not {values.Length}");
            yield break;
        }
        foreach (Form form in forms[what])
            if ((form.To.Length == 0 || form.To == reader) && (form.When.Length == 0 || Value(form.When) is true))
                yield return new Report(reader, Fill(form.Name), [.. form.Keys.Select(key => KeyValuePair.Create(key.Key, Value(key.Value)))], form.CountsOne ? 1 : null);

        // A bare argument name yields the value itself, with its type, so a condition can be a
        // real true. With the argument level = 7, "level" gives the number 7 and "lv{level}" the
        // text "lv7".
        object Value(string text) => Array.IndexOf(names, text) is >= 0 and var index ? values[index] : Fill(text);

        string Fill(string text)
        {
            for (int i = 0; i < names.Length && text.Contains('{'); i++)
                text = text.Replace($"{{{names[i]}}}", TextOf(values[i]));
            return text;
        }
    }

    public static string TextOf(object value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    private static (string Key, string Value) Pair(string text) => text.Split('=') is [var key, var value] ? (key, value) : (text, text);

    private sealed record Form(string To, string Name, (string Key, string Value)[] Keys, bool CountsOne, string When);
}
