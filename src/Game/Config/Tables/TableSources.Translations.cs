/*
 * Brings the translations from the languages folder into the rows of the Language table, and
 * afterwards puts English where a text is still empty. ReadTranslations must run once that table
 * is read and before FillLanguages, which leaves no empty cell to tell a missing translation by.
 * Texts that would break stand in Mistakes, those merely missing or left over in Untranslated.
 */
using System.Text.RegularExpressions;

namespace Windage.Config.Tables;

public sealed partial class TableSources
{
    /// <summary>Texts that some players would read in English, and translations of texts that are gone. The game runs with them, but shouldn't go out.</summary>
    public List<ContentException> Untranslated { get; } = [];

    private static IEnumerable<(Column Column, string File)> Translations(string folder)
    {
        // A column is a language to translate only if a file bears its name. DigestOf uses the
        // same list, so a new file changes the digest.
        foreach (Column column in RowType.Of(typeof(LanguageDefine)).Columns)
            if (Path.Combine(folder, "languages", column.Name + ".csv") is var file && ContentFile.Exists(file))
                yield return (column, file);
    }

    private void ReadTranslations(string folder)
    {
        List<Column> languages = [];
        foreach (var (column, file) in Translations(folder))
        {
            languages.Add(column);
            ReadTranslation(column, file);
        }
        // A text without letters, such as "100", needs no translation. Languages without a file
        // aren't asked for.
        foreach (LanguageDefine row in Tables.Language)
            if (row.en.Any(char.IsLetter) && languages.FindAll(column => column.Field.GetValue(row) is "") is { Count: > 0 } missing)
                Untranslated.Add(new ContentException(FileOf(Tables.Language), places[row].Line, $"'{row.en}' waits for its translation: {string.Join(", ", missing.Select(static column => column.Name))}"));
    }

    private void ReadTranslation(Column column, string file)
    {
        // The first line is the heading.
        foreach (CsvLine line in Csv.Read(ContentFile.ReadText(file)).Skip(1))
        {
            // The ID is settled first, since the later tests compare with the English text of its
            // row.
            if (!int.TryParse(line.Cells[0], out int id) || Tables.Language.Get(id) is not { } row)
                Untranslated.Add(new ContentException(file, line.Number, $"Language.csv has no text {line.Cells[0]}"));
            else if (line.Cells is not [_, { Length: > 0 } text])
                Mistakes.Add(new ContentException(file, line.Number, "expected a number and a text; quotes go round a text with commas"));
            else if (PlaceholdersOf(text) != PlaceholdersOf(row.en))
                Mistakes.Add(new ContentException(file, line.Number, $"'{text}' doesn't fill in what '{row.en}' does"));
            else
                column.Field.SetValue(row, text);
        }
    }

    /// <summary>The numbers and icons that a text is made with, in any order.</summary>
    private static string PlaceholdersOf(string text) =>
        string.Concat(Placeholder().Matches(text).Select(static match => match.Value).Order(StringComparer.Ordinal));

    /// <summary>
    /// Finds {0}, a lone brace and bracketed words such as [/b]. "{0} of {1}" and "{1}: {0}" both
    /// come to "{0}{1}" once sorted, so word order is free, but a placeholder dropped or doubled
    /// shows.
    /// </summary>
    [GeneratedRegex(@"\{\d\}|[{}]|\[[:/]?\w*\]")]
    private static partial Regex Placeholder();

    // A language without a text of its own speaks English.
    private void FillLanguages()
    {
        foreach (LanguageDefine row in Tables.Language)
            foreach (Column column in Tables.Language.Type.Columns)
                if (column.Field.GetValue(row) is "")
                    column.Field.SetValue(row, row.en);
    }
}
