/*
 * Turns rows of a CSVDataBase type into comma text and back by reflection, so a column is a public
 * property found by its name. Writing goes from GetCSVContent, which builds the whole text, to
 * WriteCSV; reading goes from ReadCSV to GetTableData. Write and Read are each other's inverse for
 * one cell and have to change together, as do the two separators that they share. A row that can't
 * be read costs only itself, while a value that can't be written stops the whole text.
 */
using System.Globalization;
using System.Reflection;
using System.Text;

namespace Windage.DevTools.Tools;

/// <summary>
/// Sheets of the makers' tools, a row type each: names on the first line, remarks on the second, a record on each further one. They lie in
/// ".build/reports". No quotes, so a cell holds no comma; the game's own tables are read by <see cref="TableSources"/>.
/// </summary>
public static class CSVHelper
{
    /// <summary>
    /// The first parts the entries of an array or the numbers of a single place, the second the
    /// numbers of a place within an array.
    /// </summary>
    private const char mSeparate = '|', mSubSeparate = '&';
    private const int FirstRecord = 2;

    public static string Folder => Path.GetFullPath(Path.Combine(Resources.Content.Root, "..", ".build", "reports"));

    /// <summary>Empty when there is none.</summary>
    public static string ReadCSV(string csvName) => csvName.Length > 0 ? ReadString(PathOf(csvName)) : "";

    /// <summary>
    /// The line ends at the close are cut because WriteString adds one; without that each sheet
    /// would end in an empty line.
    /// </summary>
    public static string ReadString(string path) => File.Exists(path) ? File.ReadAllText(path).TrimEnd('\r', '\n') : "";

    public static void WriteCSV(string csvName, string content) => WriteString(PathOf(csvName), content);

    /// <summary>
    /// Replaces what the file held before, and makes the folder first, since writing into a missing
    /// one fails.
    /// </summary>
    public static void WriteString(string path, string content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, content + "\n");
    }

    /// <summary>The largest key; 0 without any.</summary>
    public static int GetDataCount(string csvName) =>
        ReadCSV(csvName).Split('\n').Max(static line => int.TryParse(line.Split(',')[0], CultureInfo.InvariantCulture, out int id) ? Math.Max(id, 0) : 0);

    /// <summary>The records by their first cell. One that can't be read is told in the log and left out.</summary>
    public static Dictionary<int, T> GetTableData<T>(string csvTableStr) where T : CSVDataBase, new()
    {
        // A missing sheet arrives as empty text, which splits into one line: that is logged, the
        // loop has nothing to run over, and the result is empty, not null.
        Dictionary<int, T> rows = [];
        string[] lines = csvTableStr.Replace("\r", "").Split('\n');
        if (lines.Length < FirstRecord)
            Log.Info($"CSVHelper GetTableData the table is empty:{FirstRecord}");
        string[] names = lines[0].Split(',');
        for (int i = FirstRecord; i < lines.Length; i++)
        {
            if (lines[i].Length == 0)
                continue;
            try
            {
                string[] cells = lines[i].Split(',');
                // More cells than names means a stray comma, after which values would stand under
                // wrong columns. GetCSVContent ends its lines with a comma, so "id,name," gives
                // three names and "7,abc," three cells; the last record lacks that comma and has
                // two, which is allowed.
                if (cells.Length > names.Length)
                    throw new FormatException($"it has {cells.Length} cells for {names.Length} columns");
                T row = new();
                // A property that the sheet doesn't name keeps its default, and a named column
                // without a property is ignored. A row too short for a column that is wanted fails
                // here and is left out.
                foreach (PropertyInfo column in ColumnsOf(typeof(T)))
                    if (Array.IndexOf(names, column.Name) is >= 0 and var at)
                        column.SetValue(row, Read(column.PropertyType, cells[at]));
                // The key is the first cell whatever its column is called; an empty one counts as
                // 0. A key seen before throws, so the earlier row stays and the later one is
                // logged.
                rows.Add((int)Read(typeof(int), cells[0]), row);
            }
            catch (Exception e) when (e is FormatException or OverflowException or ArgumentException or IndexOutOfRangeException)
            {
                Log.Error($"CSVHelper GetTableData exception in line:{i} {e.Message}");
            }
        }
        return rows;
    }

    public static string GetCSVContent<T>(Dictionary<int, T> dict) where T : CSVDataBase
    {
        // The order fixed here serves the names, the remarks and the records alike.
        PropertyInfo[] columns = ColumnsOf(typeof(T));
        StringBuilder text = new();
        text.AppendJoin("", columns.Select(static column => column.Name + ",")).Append('\n');
        text.AppendJoin("", columns.Select(static column => column.GetCustomAttribute<CSVInfoAttribute>() is { } info ? info.Description + "," : ""));
        foreach (T row in dict.Values)
            text.Append('\n').AppendJoin("", columns.Select(column => Write(column.GetValue(row)) + ","));
        // Only the very last character goes, a comma after the last record; the commas at the ends
        // of the other lines stay.
        return text.ToString(0, text.Length - 1);
    }

    private static string PathOf(string csvName) => Path.Combine(Folder, csvName + ".csv");

    /// <summary>
    /// Sorted by metadata token, since reflection promises no order of its own. The key's property
    /// must come first, as GetTableData takes the key from the first cell.
    /// </summary>
    private static PropertyInfo[] ColumnsOf(Type type) => [.. type.GetProperties().OrderBy(static property => property.MetadataToken)];

    /// <summary>
    /// Places are handled before arrays, arrays before plain values. "3|5" for an int array gives
    /// two entries, and an empty cell gives an empty array, an empty string or the default of a
    /// value type.
    /// </summary>
    private static object Read(Type type, string cell)
    {
        if (type == typeof(Vector3))
            return GetVecter3(cell.TrimStart(mSeparate), mSeparate);
        if (type.GetElementType() is { } entry)
        {
            string[] parts = cell.Split(mSeparate, StringSplitOptions.RemoveEmptyEntries);
            Array list = Array.CreateInstance(entry, parts.Length);
            for (int i = 0; i < parts.Length; i++)
                list.SetValue(entry == typeof(Vector3) ? GetVecter3(parts[i], mSubSeparate) : Read(entry, parts[i]), i);
            return list;
        }
        if (type == typeof(string))
            return cell;
        return cell.Length == 0 ? Activator.CreateInstance(type)! : Convert.ChangeType(cell, type, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Empty text passes; anything else that isn't a whole place throws, which makes GetTableData
    /// leave out the row.
    /// </summary>
    private static Vector3 GetVecter3(string text, char separator) =>
        Utils.ReadVector(text, out bool isWhole, separator) is var found && (isWhole || text.Length == 0) ? found : throw new FormatException($"'{text}' is no place");

    /// <summary>
    /// A place becomes "|1.00|2.00|3.00", an array of places
    /// "|1.00&amp;2.00&amp;3.00|4.00&amp;5.00&amp;6.00". Places and float arrays keep two decimals,
    /// so 1.234 comes back as 1.23, while a single float is written in full.
    /// </summary>
    private static string Write(object? value)
    {
        string text = value switch
        {
            Vector3 place => mSeparate + Join(place, mSeparate),
            Vector3[] places => mSeparate + string.Join(mSeparate, places.Select(static place => Join(place, mSubSeparate))),
            float[] numbers => string.Join(mSeparate, numbers.Select(static number => number.ToString("F2", CultureInfo.InvariantCulture))),
            Array list => string.Join(mSeparate, list.Cast<object>().Select(Write).Where(static part => part.Length > 0)),
            _ => Convert.ToString(value, CultureInfo.InvariantCulture)!.TrimStart(),
        };
        // With no quotes in the format, a comma or line end inside a cell would shift all that
        // follows it, so it throws instead.
        return text.AsSpan().ContainsAny(",\r\n") ? throw new FormatException($"a cell can't hold '{text}'") : text;
    }

    private static string Join(Vector3 place, char separator) => string.Create(CultureInfo.InvariantCulture, $"{place.X:F2}{separator}{place.Y:F2}{separator}{place.Z:F2}");
}
