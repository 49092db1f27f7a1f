/*
 * Converts between the text of a cell and the value of its column. `Parse` splits a list and hands
 * each entry to `ParseEntry`, which picks the parser by the column's kind; null means that the
 * text doesn't fit, and `Wanted` words what would. All conversions use the invariant culture, so
 * 1.5 reads the same on any machine.
 */
using System.Globalization;

namespace Windage.Config.Tables;

/// <summary>What a cell says, as a value and back. Lists stand in one cell, joined by ";".</summary>
public static class CellText
{
    private const char ListSeparator = ';';

    /// <summary>None when the text isn't what the column holds.</summary>
    public static object? Parse(Column column, string cell)
    {
        if (!column.IsList)
            return ParseEntry(column, cell);
        // Blank entries are dropped: "1; ;2" gives two entries, and an empty cell gives an empty
        // list, not null.
        string[] entries = cell.Split(ListSeparator, StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        Array list = Array.CreateInstance(column.Entry, entries.Length);
        for (int i = 0; i < entries.Length; i++)
        {
            // One bad entry rejects the whole cell.
            if (ParseEntry(column, entries[i]) is not { } value)
                return null;
            list.SetValue(value, i);
        }
        return list;
    }

    /// <summary>
    /// Calls itself for each element of a list.
    /// </summary>
    public static string Write(object value) =>
        value is Array list ? string.Join(ListSeparator, list.Cast<object>().Select(Write)) : Convert.ToString(value, CultureInfo.InvariantCulture)!;

    public static string Wanted(Column column)
    {
        // Text columns have no wording of their own, since `ParseEntry` accepts any text for them.
        string one = column.Kind switch
        {
            CellKind.Float => "number",
            CellKind.Bool => "true or false",
            CellKind.Enum => column.Entry.Name,
            _ => "whole number",
        };
        return column.IsList ? $"{one}s joined by {ListSeparator}" : $"a {one}";
    }

    /// <summary>
    /// Floats must be finite, so "NaN" fails. `Enum.TryParse` also accepts numbers that no member
    /// has, hence `IsDefined`. An unsupported kind throws instead of giving null, because the
    /// column is at fault and not the cell.
    /// </summary>
    private static object? ParseEntry(Column column, string text) => column.Kind switch
    {
        CellKind.Text => text,
        CellKind.Int => Parse<int>(text),
        CellKind.Float => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) && float.IsFinite(value) ? value : null,
        CellKind.Long => Parse<long>(text),
        CellKind.UInt => Parse<uint>(text),
        CellKind.ULong => Parse<ulong>(text),
        CellKind.Bool => Parse<bool>(text),
        CellKind.Enum => Enum.TryParse(column.Entry, text, out object? value) && Enum.IsDefined(column.Entry, value) ? value : null,
        _ => throw new NotSupportedException($"no cell can hold a {column.Entry.Name}"),
    };

    private static object? Parse<T>(string text) where T : IParsable<T> => T.TryParse(text, CultureInfo.InvariantCulture, out T? value) ? value : null;
}
