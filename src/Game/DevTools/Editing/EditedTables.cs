namespace Windage.DevTools.Editing;

/// <summary>
/// The loaded tables while somebody edits them. A changed row takes the old one's place at once, so that the next battle plays it; the files
/// follow when it is saved. Rows are never changed themselves, so a step back only puts the old ones in again.
/// </summary>
public sealed class EditedTables
{
    private const int MostSteps = 200;

    private readonly string folder;
    private readonly Table[] tables;
    private readonly List<object[][]> past = [], future = [];
    private object[][] saved;

    public EditedTables(TableData data, string folder)
    {
        (Data, this.folder, tables) = (data, folder, data.All);
        saved = Now();
    }

    public TableData Data { get; }
    public bool IsChanged => Changes().Any();

    /// <summary>Those that the files don't have so.</summary>
    public int ChangedRows => Changes().Count();

    /// <summary>What is done from now on is one step: to be called before it.</summary>
    public void Begin()
    {
        past.Add(Now());
        future.Clear();
        if (past.Count > MostSteps)
            past.RemoveAt(0);
    }

    /// <summary>Puts a changed copy in the row's place.</summary>
    public T Change<T>(Table<T> table, T row, Action<T> change) where T : class, new() => (T)Change(table, (object)row, copy => change((T)copy));

    public object Change(Table table, object row, Action<object> change)
    {
        object copy = CopyOf(table, row);
        change(copy);
        Fill(table, [.. table.Rows.Select(known => ReferenceEquals(known, row) ? copy : known)]);
        return copy;
    }

    public static object CopyOf(Table table, object row)
    {
        object copy = table.NewRow();
        foreach (Column column in table.Type.Columns)
            column.Field.SetValue(copy, column.Field.GetValue(row));
        return copy;
    }

    /// <summary>Where the files will have it too: behind those with lower keys.</summary>
    public void Add(Table table, object row)
    {
        List<object> rows = [.. table.Rows];
        rows.Insert(rows.FindLastIndex(known => KeyOf(table, known) < KeyOf(table, row)) + 1, row);
        Fill(table, rows);
    }

    public void Remove(Table table, object row) => Fill(table, [.. table.Rows.Where(known => !ReferenceEquals(known, row))]);

    /// <summary>No file has it yet.</summary>
    public bool IsNew(Table table, int key) => table.Has(key) && !saved[Array.IndexOf(tables, table)].Any(row => KeyOf(table, row) == key);

    public bool Undo() => Step(past, future);
    public bool Redo() => Step(future, past);

    /// <returns>What keeps it from being saved; nothing once it is.</returns>
    public IReadOnlyList<string> Save(Action<TableSources>? look = null)
    {
        RowChange[] changes = [.. Changes()];
        IReadOnlyList<string> problems = changes.Length == 0 ? [] : ConfigEditor.Write(folder, changes, look);
        if (problems.Count == 0)
            saved = Now();
        return problems;
    }

    /// <summary>Takes the rows from the files again, as one step. With a mistake in them nothing changes; it is returned.</summary>
    public string? Reload()
    {
        TableSources sources = TableSources.Read(folder);
        if (sources.Mistakes.Count > 0)
            return sources.Mistakes[0].Message;
        Begin();
        for (int i = 0; i < tables.Length; i++)
            Fill(tables[i], [.. sources.Tables.All[i].Rows]);
        saved = Now();
        return null;
    }

    private object[][] Now() => Array.ConvertAll(tables, static table => table.Rows.ToArray());

    private bool Step(List<object[][]> from, List<object[][]> to)
    {
        if (from.Count == 0)
            return false;
        to.Add(Now());
        object[][] rows = from[^1];
        from.RemoveAt(from.Count - 1);
        for (int i = 0; i < tables.Length; i++)
            if (!tables[i].Rows.SequenceEqual(rows[i]))
                Fill(tables[i], rows[i]);
        return true;
    }

    private static int KeyOf(Table table, object row) => (int)table.Type.Key.Field.GetValue(row)!;

    private static void Fill(Table table, IReadOnlyList<object> rows)
    {
        table.Clear();
        foreach (object row in rows)
            table.Add(KeyOf(table, row), row);
    }

    /// <summary>Against what the files were given last, so that whatever others write there meanwhile stays.</summary>
    private IEnumerable<RowChange> Changes()
    {
        for (int i = 0; i < tables.Length; i++)
        {
            Table table = tables[i];
            if (table.Rows.SequenceEqual(saved[i]))
                continue;
            Dictionary<int, object> before = saved[i].ToDictionary(row => KeyOf(table, row));
            foreach (object row in table.Rows)
            {
                if (before.Remove(KeyOf(table, row), out object? old) && ReferenceEquals(old, row))
                    continue;
                Dictionary<string, string> cells = [];
                object usual = old ?? table.NewRow();
                foreach (Column column in table.Type.Columns)
                    if (CellText.Write(column.Field.GetValue(row)!) is var text && text != CellText.Write(column.Field.GetValue(usual)!))
                        cells[column.Name] = text;
                if (cells.Count > 0)
                    yield return new RowChange(table.Name, KeyOf(table, row), cells);
            }
            foreach (int gone in before.Keys)
                yield return new RowChange(table.Name, gone, null);
        }
    }
}
