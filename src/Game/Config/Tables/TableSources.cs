using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Windage.Config.Tables;

/// <summary>
/// The tables as a designer writes them: a file NAME.csv for each, headed by the names of its columns in any order. A missing column
/// and an empty cell keep the row's own value, lists stand in one cell joined by ";", columns headed "#…" are remarks. Translations of
/// the texts lie in languages/, a file for each.
/// </summary>
public sealed partial class TableSources
{
    private readonly Dictionary<object, Place> places = [];
    private readonly Dictionary<Table, string> files = [];

    private TableSources(string folder, int variant)
    {
        Digest = DigestOf(folder, variant);
        foreach (string part in PartsOf(folder, variant))
            foreach (Table table in Tables.All)
                if (Path.Combine(part, table.Name + ".csv") is var file && ContentFile.Exists(file))
                    Read(new Sheet(table, file, part != folder, []), Csv.Read(ContentFile.ReadText(file)));
        ReadTranslations(folder);
        FillLanguages();
    }

    public TableData Tables { get; } = new();
    public List<ContentException> Mistakes { get; } = [];

    /// <summary>Changes whenever a file does.</summary>
    public byte[] Digest { get; }

    /// <summary>The usual tables, 0, and the variants that have a folder.</summary>
    public static IEnumerable<int> VariantsIn(string folder) => Enumerable.Range(0, 3).Where(variant => Directory.Exists(PartsOf(folder, variant)[^1]));

    /// <param name="variant">The cells in the folder "v1" or "v2" count in place of the usual ones.</param>
    public static TableSources Read(string folder, int variant = 0) => new(folder, variant);

    public static byte[] DigestOf(string folder, int variant = 0)
    {
        using IncrementalHash digest = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        foreach (string part in PartsOf(folder, variant))
            foreach (Table table in new TableData().All)
                if (Path.Combine(part, table.Name + ".csv") is var file && ContentFile.Exists(file))
                {
                    digest.AppendData(Encoding.UTF8.GetBytes(table.Name));
                    digest.AppendData(ContentFile.Read(file));
                }
        foreach (var (_, file) in Translations(folder))
            digest.AppendData(ContentFile.Read(file));
        return digest.GetHashAndReset();
    }

    private static string[] PartsOf(string folder, int variant) => variant > 0 ? [folder, Path.Combine(folder, $"v{variant}")] : [folder];

    /// <summary>Reports a mistake in a row, at the cell of that column.</summary>
    public void Complain(object row, string column, string problem)
    {
        Place place = places[row];
        while (place.Usual is { } usual && !place.Sheet.Columns.ContainsKey(column))
            place = usual;
        Complain(place.Sheet, place.Line, column, problem);
    }

    /// <summary>Reports a mistake of a table as a whole.</summary>
    public void Complain(Table table, string problem) => Mistakes.Add(new ContentException(FileOf(table), 1, problem));

    private void Complain(Sheet sheet, int line, string column, string problem) => Mistakes.Add(new ContentException(sheet.File, line,
        sheet.Columns.TryGetValue(column, out int index) ? $"{column} in {Csv.CellName(index, line)} {problem}" : $"{column}, which has no column, {problem}"));

    private string FileOf(Table table) => files.GetValueOrDefault(table, $"{table.Name}.csv");

    private void Read(Sheet sheet, List<CsvLine> lines)
    {
        var (table, file, _, columns) = sheet;
        files.TryAdd(table, file);
        if (lines.Count == 0)
            return;
        for (int i = 0; i < lines[0].Cells.Count; i++)
            if (lines[0].Cells[i] is { Length: > 0 } name && name[0] != '#')
            {
                if (!columns.TryAdd(name, i))
                    Mistakes.Add(new ContentException(file, lines[0].Number, $"{Csv.CellName(i, lines[0].Number)}: a second column '{name}'"));
                else if (!Array.Exists(table.Type.Columns, column => column.Name == name))
                    Mistakes.Add(new ContentException(file, lines[0].Number, $"{Csv.CellName(i, lines[0].Number)}: rows of {table.Name} have no '{name}'"));
            }
        foreach (CsvLine line in lines.Skip(1))
            ReadRow(sheet, line);
    }

    private void ReadRow(Sheet sheet, CsvLine line)
    {
        var (table, _, isVariant, columns) = sheet;
        object? known = isVariant && columns.TryGetValue(table.Type.Key.Name, out int at) && at < line.Cells.Count && int.TryParse(line.Cells[at], CultureInfo.InvariantCulture, out int named) ? table.Find(named) : null;
        if (known is not null && places[known].Sheet == sheet)
            known = null;
        object row = known ?? table.NewRow();
        int key = 0;
        foreach (Column column in table.Type.Columns)
        {
            if (!columns.TryGetValue(column.Name, out int index) || index >= line.Cells.Count || line.Cells[index] is not { Length: > 0 } cell)
                continue;
            if (CellText.Parse(column, cell) is { } value)
                column.Field.SetValue(row, value);
            else
                Complain(sheet, line.Number, column.Name, $"is '{cell}', not {CellText.Wanted(column)}");
            if (column == table.Type.Key)
                key = (int)column.Field.GetValue(row)!;
        }
        places[row] = new Place(sheet, line.Number, places.GetValueOrDefault(row));
        if (known is null && !table.Add(key, row))
            Complain(sheet, line.Number, table.Type.Key.Name, $"is {key} again: every row needs a key of its own");
    }

    /// <summary>A file of a table: the usual one, or that of a variant, which changes some of its cells.</summary>
    private sealed record Sheet(Table Table, string File, bool IsVariant, Dictionary<string, int> Columns);

    /// <param name="Usual">Where the row stands that a variant changes.</param>
    private sealed record Place(Sheet Sheet, int Line, Place? Usual);
}
