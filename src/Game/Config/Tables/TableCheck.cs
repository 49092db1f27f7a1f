/*
 * Reads the CellRule attributes on the fields of the row classes and holds each cell against them.
 * Run goes by table, column, rule and row: rules that name assets only add to the list it returns,
 * while the others go to Test, which answers null for a good cell or the end of a sentence for
 * Complain. The rules between rows follow in TableRules. ProblemOf puts a single cell through the
 * same tests without telling the sources. No asset is opened here; that is left to whoever takes
 * the list.
 */
using System.Globalization;
using System.Reflection;

namespace Windage.Config.Tables;

/// <summary>An asset that a row names.</summary>
public readonly record struct NamedAsset(AssetKindName Kind, string Path, object Row, string Column);

/// <summary>Tests every cell against the rules declared on its column, then the rules that hold between rows.</summary>
public static class TableCheck
{
    /// <summary>Adds to the sources' mistakes; returns the assets that rows name.</summary>
    public static List<NamedAsset> Run(TableSources sources)
    {
        List<NamedAsset> assets = [];
        foreach (Table table in sources.Tables.All)
        {
            // Type describes the columns by reflection when first asked, which a table without
            // rows can do without.
            if (table.Count == 0)
                continue;
            foreach (Column column in table.Type.Columns)
                foreach (CellRule rule in column.Field.GetCustomAttributes<CellRule>())
                    foreach (object row in table.Rows)
                        if (rule is NamesAssetAttribute names)
                            assets.AddRange(AssetsOf(names, column, row, table.Type));
                        else if (Test(rule, sources.Tables, column, row) is { } problem)
                            sources.Complain(row, column.Name, problem);
        }
        // Runs even when cells were found wrong, so the rules between rows must bear bad keys and
        // malformed texts.
        TableRules.Run(sources);
        return assets;
    }

    /// <summary>What is wrong with one cell, assets apart; or none.</summary>
    public static string? ProblemOf(TableData tables, Column column, object row) =>
        column.Field.GetCustomAttributes<CellRule>().Where(static rule => rule is not NamesAssetAttribute).Select(rule => Test(rule, tables, column, row)).FirstOrDefault(static problem => problem is not null);

    /// <summary>What is wrong with the cell, or none.</summary>
    private static string? Test(CellRule rule, TableData tables, Column column, object row)
    {
        object value = column.Field.GetValue(row)!;
        // Each case casts the value to what its rule is meant for. A rule on a column of an unfit
        // type, such as RisesAttribute on a text, throws instead of giving a problem.
        switch (rule)
        {
            case RowOfAttribute names:
                // The rule must name the table as Table.Name does: the row class without its
                // "Define".
                Table target = Array.Find(tables.All, table => table.Name == names.Table)!;
                // 0 and -1 mean "no row" and pass unless the rule is Required. A piece of text
                // that is no number arrives as int.MaxValue and so is told as a missing key.
                foreach (int key in KeysIn(value, names))
                    if ((key is not (0 or -1) || names.Required) && !target.Has(key))
                        return $"names {key}, which {target.Name}.csv lacks";
                return null;
            case PhraseAttribute:
                return value is "" || tables.Phrase((string)value) is not null ? null : $"is '{value}', which Language.csv lacks";
            case InRangeAttribute range:
                // Both ends belong to the range, and only the first number outside it is told.
                foreach (double number in NumbersIn(value))
                    if (number < range.Least || number > range.Most)
                        return $"is {Plain(number)}, not {Plain(range.Least)} to {Plain(range.Most)}";
                return null;
            case ValueOfAttribute kind:
                // IsDefined wants a member with just this number, so a sum of flags without a name
                // of its own is refused.
                return Enum.IsDefined(kind.Enumeration, value) ? null
                    : $"is {value}, not one of {string.Join(", ", Enum.GetValues(kind.Enumeration).Cast<object>().Select(v => $"{(int)v} {v}"))}";
            case RisesAttribute:
                double[] all = [.. NumbersIn(value)];
                // Equal neighbours pass: 1, 3, 3, 7 is good, while 1, 3, 2 goes down from 3 to 2.
                // Lists of one entry or none have nothing to compare.
                for (int i = 1; i < all.Length; i++)
                    if (all[i] < all[i - 1])
                        return $"goes down from {Plain(all[i - 1])} to {Plain(all[i])}";
                return null;
            case AsLongAsAttribute other:
                // The other field is found by its name in the row class, and both must be arrays.
                int wanted = ((Array)row.GetType().GetField(other.Field)!.GetValue(row)!).Length, length = ((Array)value).Length;
                return length == wanted ? null : $"has {length} entries, but {other.Field} has {wanted}";
            case NumbersAttribute numbers:
                return TestNumbers(value, numbers);
            default:
                // A new kind of rule needs a case above; without one the check stops here at the
                // first cell instead of passing it untested. Asset rules don't come this far,
                // since both callers sort them out.
                throw new NotSupportedException($"nothing tests {rule.GetType().Name}");
        }
    }

    private static string? TestNumbers(object value, NumbersAttribute rule)
    {
        if (value is Array { Length: 0 } or "")
            return rule.Required ? $"is empty, but needs {rule.Count} numbers" : null;
        // A list of numbers is counted as it stands. Texts and lists of texts go on, to be cut up
        // entry by entry.
        if (value is Array list and not string[])
            return list.Length == rule.Count ? null : $"has {list.Length} numbers, not {rule.Count}";
        // With entries parted by "|", ":" as separator and a Count of 2, "1:2|3" fails at "3",
        // which has one part.
        foreach (string entry in value is string text ? Split(text, rule.Entries) : (string[])value)
            if (entry.Split(rule.Separator) is var parts && (parts.Length != rule.Count || !Array.TrueForAll(parts, IsNumber)))
                return $"holds '{entry}', not {rule.Count} numbers joined by '{rule.Separator}'";
        return null;
    }

    private static IEnumerable<NamedAsset> AssetsOf(NamesAssetAttribute rule, Column column, object row, RowType type)
    {
        if (!Holds(rule.When, row, type))
            yield break;
        // A text may name several assets, joined by "|", and a list one in each entry. For a path
        // of "X/{0}", "wolf#2" gives "X/wolf", but as a sprite "X/wolf#2".
        foreach (string name in column.Field.GetValue(row) is string text ? text.Split('|') : (string[])column.Field.GetValue(row)!)
            if (!CommonDefines.IsEmptyString(name))
                // What follows a "#" tells how the asset is used.
                yield return new NamedAsset(rule.Kind, string.Format(CultureInfo.InvariantCulture, rule.Path, rule.Kind == AssetKindName.Sprite ? name : name.Split('#')[0]), row, column.Name);
    }

    /// <summary>
    /// Decides whether a rule applies to this row; an empty condition always does. For a field that
    /// holds 3, "Type=3" is true and "Type!=3" false: the last comparison turns the result round
    /// when the sign is "!=". That sign is looked for first because it contains "=" too. No blanks
    /// are trimmed, so none may stand around the sign.
    /// </summary>
    private static bool Holds(string when, object row, RowType type)
    {
        if (when.Length == 0)
            return true;
        bool differs = when.Contains("!=", StringComparison.Ordinal);
        string[] sides = when.Split(differs ? "!=" : "=");
        Column column = Array.Find(type.Columns, column => column.Name == sides[0])!;
        return Convert.ToString(column.Field.GetValue(row), CultureInfo.InvariantCulture) == sides[1] != differs;
    }

    /// <summary>
    /// Gives the keys in a cell, be it a number, a text or a list of either. Part picks one piece
    /// of each entry, counted from 0, and a negative Part takes them all: "7:20" cut at ":" gives 7
    /// for Part 0, and 7 and 20 for Part -1.
    /// </summary>
    private static IEnumerable<int> KeysIn(object value, RowOfAttribute rule)
    {
        if (value is int or int[])
            return value is int one ? [one] : (int[])value;
        string[] entries = value is string text ? [text] : (string[])value;
        return entries.SelectMany(entry => Split(entry, rule.Separators).Where((_, i) => rule.Part < 0 || i == rule.Part)
            .Select(part => int.TryParse(part, CultureInfo.InvariantCulture, out int key) ? key : int.MaxValue));
    }

    private static IEnumerable<double> NumbersIn(object value) => value switch
    {
        int number => [number],
        float number => [number],
        int[] numbers => numbers.Select(static n => (double)n),
        _ => ((float[])value).Select(static n => (double)n),
    };

    /// <summary>
    /// Each character of separators cuts by itself, and empty pieces are dropped, so a separator at
    /// the end adds no entry.
    /// </summary>
    private static string[] Split(string text, string separators) => text.Split(separators.ToCharArray(), StringSplitOptions.RemoveEmptyEntries);
    private static bool IsNumber(string text) => Values.Number(text, out _);
    /// <summary>
    /// Three decimals hide what widening a float brings in: 0.1f is about 0.1000000015 as a double,
    /// but is shown as 0.1.
    /// </summary>
    private static string Plain(double number) => number.ToString("0.###", CultureInfo.InvariantCulture);
}
