using System.Text;

namespace Windage.Config.Tables;

/// <param name="Number">The line of the file on which it begins, from 1.</param>
public readonly record struct CsvLine(int Number, List<string> Cells);

/// <summary>Comma-separated cells, as spreadsheets write them: a cell in quotes may hold commas, line ends and doubled quotes.</summary>
public static class Csv
{
    /// <summary>The lines with something on them. Those that begin with "#" are remarks.</summary>
    public static List<CsvLine> Read(string text)
    {
        List<CsvLine> lines = [];
        List<string> cells = [];
        StringBuilder cell = new();
        int number = 1, begin = 1;
        bool quoted = false;
        for (int i = text.StartsWith('\uFEFF') ? 1 : 0; i <= text.Length; i++)
        {
            char c = i < text.Length ? text[i] : '\n';
            if (c == '\n')
                number++;
            if (quoted && i < text.Length)
            {
                if (c != '"')
                    cell.Append(c);
                else if (i + 1 < text.Length && text[i + 1] == '"')
                    cell.Append(text[++i]);
                else
                    quoted = false;
                continue;
            }
            switch (c)
            {
                case '"':
                    quoted = true;
                    break;
                case ',' or '\n':
                    cells.Add(cell.ToString().Trim());
                    cell.Clear();
                    if (c == ',')
                        break;
                    if (!cells[0].StartsWith('#') && cells.Exists(static c => c.Length > 0))
                        lines.Add(new CsvLine(begin, cells));
                    cells = [];
                    begin = number;
                    break;
                case '\r':
                    break;
                default:
                    cell.Append(c);
                    break;
            }
        }
        return lines;
    }

    /// <summary>The name that a spreadsheet gives to a cell: "B12".</summary>
    public static string CellName(int column, int line)
    {
        string letters = "";
        for (int i = column; i >= 0; i = i / 26 - 1)
            letters = (char)('A' + i % 26) + letters;
        return letters + line;
    }
}
