using System.Globalization;
using System.Text;

namespace Windage.DevTools.Editing;

/// <summary>A table's file in which single cells are written: whatever isn't touched keeps its bytes.</summary>
public sealed class CsvSheet
{
    /// <summary>A line with its end, and where its cells stand in it, quotes and all.</summary>
    private sealed record Line(string Text, List<Range> Cells)
    {
        public int? Key { get; init; }
    }

    private readonly List<Line> lines = [];
    private readonly List<string> columns;
    private readonly int header, key;
    private readonly string lineEnd;

    /// <param name="keyColumn">By which rows are found.</param>
    public CsvSheet(byte[] file, string keyColumn)
    {
        // One letter a byte: so even those come back that are no text.
        string text = Encoding.Latin1.GetString(file);
        for (int at = 0; at < text.Length; at += lines[^1].Text.Length)
            lines.Add(Cut(text, at));
        header = lines.FindIndex(static line => !IsRemark(line));
        columns = header < 0 ? [] : [.. lines[header].Cells.Select(cell => Plain(lines[header].Text[cell]))];
        key = columns.IndexOf(keyColumn);
        if (key < 0)
            throw new InvalidDataException($"its first line names no column '{keyColumn}'");
        lineEnd = lines[header].Text.EndsWith("\r\n", StringComparison.Ordinal) ? "\r\n" : "\n";
        for (int i = header + 1; i < lines.Count; i++)
            if (!IsRemark(lines[i]))
                lines[i] = WithKey(lines[i]);
    }

    public byte[] Bytes => Encoding.Latin1.GetBytes(string.Concat(lines.Select(static line => line.Text)));

    /// <summary>Writes cells of a row by their columns. One that isn't there yet comes behind those with lower keys.</summary>
    public void Set(int row, IReadOnlyDictionary<string, string> cells)
    {
        int at = lines.FindIndex(line => line.Key == row);
        if (at < 0)
        {
            at = Math.Max(lines.FindLastIndex(line => line.Key < row), header) + 1;
            if (!lines[at - 1].Text.EndsWith('\n'))
                lines[at - 1] = lines[at - 1] with { Text = lines[at - 1].Text + lineEnd };
            lines.Insert(at, Cut(new string(',', columns.Count - 1) + lineEnd, 0));
            Write(at, key, row.ToString(CultureInfo.InvariantCulture));
        }
        foreach (var (column, cell) in cells)
            Write(at, ColumnOf(column), cell);
        lines[at] = WithKey(lines[at]);
    }

    public void Remove(int row) => lines.RemoveAll(line => line.Key == row);

    private int ColumnOf(string name)
    {
        int index = columns.IndexOf(name);
        if (index >= 0)
            return index;
        Write(header, columns.Count, name);
        columns.Add(name);
        return columns.Count - 1;
    }

    private void Write(int at, int column, string cell)
    {
        Line line = lines[at];
        string bytes = Encoding.Latin1.GetString(Encoding.UTF8.GetBytes(cell));
        string written = bytes.AsSpan().ContainsAny(",\"\r\n") || bytes.StartsWith('#') && column == 0 ? $"\"{bytes.Replace("\"", "\"\"")}\"" : bytes;
        int missing = column - line.Cells.Count + 1, end = line.Cells[^1].End.Value;
        lines[at] = missing > 0
            ? Cut(line.Text[..end] + new string(',', missing) + written + line.Text[end..], 0)
            : Cut(line.Text[..line.Cells[column].Start] + written + line.Text[line.Cells[column].End..], 0);
    }

    private Line WithKey(Line line) => line with { Key = key < line.Cells.Count && int.TryParse(Plain(line.Text[line.Cells[key]]), CultureInfo.InvariantCulture, out int number) ? number : null };

    /// <summary>The line that begins there: a quoted cell may hold line ends.</summary>
    private static Line Cut(string text, int from)
    {
        List<Range> cells = [];
        bool quoted = false;
        int cell = 0, at = from;
        for (; at < text.Length; at++)
        {
            if (text[at] == '"')
                quoted = !quoted;
            else if (!quoted && text[at] == '\n')
                break;
            else if (!quoted && text[at] == ',')
            {
                cells.Add(cell..(at - from));
                cell = at - from + 1;
            }
        }
        int end = at - from;
        if (end > cell && text[from + end - 1] == '\r')
            end--;
        cells.Add(cell..end);
        return new Line(text[from..Math.Min(at + 1, text.Length)], cells);
    }

    private static bool IsRemark(Line line) => line.Text.StartsWith('#') || line.Cells.TrueForAll(cell => Plain(line.Text[cell]).Length == 0);

    // The mark of UTF-8 may stand before the first name.
    private static string Plain(string cell) => cell.Replace("\u00EF\u00BB\u00BF", "").Trim().Trim('"');
}
