using Windage.Engine.Assets;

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
        string trial = Directory.CreateTempSubdirectory("windage-edit-").FullName;
        try
        {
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
            Replace(folder, touched.ToDictionary(static name => name, name => File.ReadAllBytes(Path.Combine(trial, name))));
            return [];
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return [$"Nothing is saved: {fault.Message}"];
        }
        finally
        {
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

    /// <summary>What has been replaced comes back when a later file can't be.</summary>
    private static void Replace(string folder, Dictionary<string, byte[]> files)
    {
        Dictionary<string, byte[]> before = files.Keys.ToDictionary(static name => name, name => File.ReadAllBytes(Path.Combine(folder, name)));
        List<string> done = [];
        try
        {
            foreach (var (name, bytes) in files)
            {
                SafeFile.Replace(Path.Combine(folder, name), bytes, flush: true);
                done.Add(name);
            }
        }
        catch
        {
            foreach (string name in done)
                SafeFile.Replace(Path.Combine(folder, name), before[name], flush: true);
            foreach (string name in files.Keys)
                File.Delete(Path.Combine(folder, name + ".new"));
            throw;
        }
    }
}
