namespace Windage.DevTools.Editing;

/// <summary>What became of a row: its changed cells by column, or none when it is gone.</summary>
public readonly record struct RowChange(string Table, int Key, IReadOnlyDictionary<string, string>? Cells);

/// <summary>Writes changed rows into the files of their tables: all of them, or none when the content check has something to say about the result.</summary>
public static class ConfigEditor
{
    /// <param name="look">Adds what it finds wrong in the tables as they would be.</param>
    /// <returns>What keeps it from being written; nothing once it is.</returns>
    public static IReadOnlyList<string> Write(string folder, IReadOnlyList<RowChange> changes, Action<TableSources>? look = null)
    {
        string? trial = null;
        try
        {
            trial = Directory.CreateTempSubdirectory("windage-edit-").FullName;
            foreach (string file in Directory.GetFiles(folder, "*.csv", SearchOption.AllDirectories))
            {
                string copy = Path.Combine(trial, Path.GetRelativePath(folder, file));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy);
            }
            List<string> touched = [.. changes.GroupBy(static change => change.Table).Select(table => Change(trial, table))];
            TableSources result = TableSources.Read(trial);
            TableReview.Run(result);
            if (result.Mistakes.Count == 0)
                look?.Invoke(result);
            if (result.Mistakes.Count > 0)
                return [.. result.Mistakes.Select(mistake => mistake.Message.Replace(trial + Path.DirectorySeparatorChar, ""))];
            SafeFile.ReplaceAll(touched.ToDictionary(name => Path.Combine(folder, name), name => File.ReadAllBytes(Path.Combine(trial, name))));
            return [];
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return [$"Nothing is saved: {fault.Message}"];
        }
        finally
        {
            if (trial is not null)
                Directory.Delete(trial, recursive: true);
        }
    }

    private static string Change(string folder, IGrouping<string, RowChange> table)
    {
        string name = table.Key + ".csv", file = Path.Combine(folder, name);
        CsvSheet sheet = new(File.ReadAllBytes(file), Array.Find(new TableData().All, known => known.Name == table.Key)!.Type.Key.Name);
        foreach (RowChange change in table)
            if (change.Cells is { } cells)
                sheet.Set(change.Key, cells);
            else
                sheet.Remove(change.Key);
        File.WriteAllBytes(file, sheet.Bytes);
        return name;
    }
}
