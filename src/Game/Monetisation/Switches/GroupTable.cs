/*
 * Reads the test groups from a CSV file, passing over its heading line, and rejects the whole file
 * with a ContentException at the first bad row. ContrastTest takes its groups from Shipped unless
 * a test puts in others.
 */
using System.Globalization;

namespace Windage.Monetisation.Switches;

/// <summary>The file content/groups.csv: which features are on together, and for how many of the new players.</summary>
public static class GroupTable
{
    public const string FileName = "groups.csv";

    /// <summary>
    /// Read once, at first use; Lazy also keeps a failure and throws it again at later calls.
    /// </summary>
    private static readonly Lazy<IReadOnlyList<ContrastTestItem>> Own = new(static () => Read(Resources.Content.Find(FileName) ?? FileName));

    public static IReadOnlyList<ContrastTestItem> Shipped => Own.Value;

    public static IReadOnlyList<ContrastTestItem> Read(string file)
    {
        List<ContrastTestItem> groups = [];
        foreach (CsvLine line in Csv.Read(ContentFile.ReadText(file)).Skip(1))
        {
            if (line.Cells is not [var id, var name, var percent, var switches] || !Number(id, out int number) || !Number(percent, out int share))
                throw new ContentException(file, line.Number, "a group has four cells: its number, its name, how many percent of new players it gets, and its switches");
            // Switches are names from Meta with spaces between: "AD OPEN_WIND" gives two, an empty
            // cell a group with none. The row order counts, as the draw takes the shares off one
            // by one: with 50 and 50, a draw of 70 leaves 20, then -30, and picks the second.
            groups.Add(new ContrastTestItem(number, name, share,
                [.. switches.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(text => Enum.TryParse(text, out Meta meta) ? meta : throw new ContentException(file, line.Number, $"there is no switch '{text}'"))]));
        }
        return groups.Count > 0 ? groups : throw new ContentException(file, 1, "it has to name a group");

        static bool Number(string text, out int value) => int.TryParse(text, CultureInfo.InvariantCulture, out value);
    }
}
