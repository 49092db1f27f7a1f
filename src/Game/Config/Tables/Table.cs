using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Windage.Config.Tables;

/// <summary>The rows of one table, in file order and by key.</summary>
public abstract class Table(Type row)
{
    private RowType? type;

    public string Name { get; } = row.Name[..^"Define".Length];

    /// <summary>Described on first use, so that empty tables cost nothing at start.</summary>
    public RowType Type => type ??= RowType.Of(row);
    public abstract int Count { get; }

    internal TableLogger? Logger { get; set; }

    public abstract void Clear();
    public abstract object NewRow();

    /// <summary>False when the key is taken.</summary>
    public abstract bool Add(int key, object row);
    public abstract bool Has(int key);
    public abstract object? Find(int key);
    public abstract IEnumerable<object> Rows { get; }
}

public sealed class Table<T>() : Table(typeof(T)), IReadOnlyList<T> where T : class, new()
{
    private readonly List<T> rows = [];
    private readonly Dictionary<int, T> byKey = [];

    public override int Count => rows.Count;
    public T this[int index] => rows[index];
    public override IEnumerable<object> Rows => rows;

    /// <summary>The row with that key, else the given one, else none and a line in the table set's log.</summary>
    [return: NotNullIfNotNull(nameof(otherwise))]
    public T? Get(int key, T? otherwise = null)
    {
        if (byKey.TryGetValue(key, out T? row))
            return row;
        if (otherwise is null && Logger is { IsHeard: true })
            Logger.Write($"Get{Name}By{Type.Key.Name} failed, {Type.Key.Name}: {key}");
        return otherwise;
    }

    public override bool Has(int key) => byKey.ContainsKey(key);
    public override object? Find(int key) => byKey.GetValueOrDefault(key);
    public override object NewRow() => new T();

    public override bool Add(int key, object row)
    {
        if (!byKey.TryAdd(key, (T)row))
            return false;
        rows.Add((T)row);
        return true;
    }

    public override void Clear()
    {
        rows.Clear();
        byKey.Clear();
    }

    public List<T>.Enumerator GetEnumerator() => rows.GetEnumerator();
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => rows.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => rows.GetEnumerator();
}

/// <summary>Where failed look-ups are told. Nobody listens unless a tool does.</summary>
public sealed class TableLogger
{
    private readonly List<Action<string>> targets = [];

    public bool IsHeard => targets.Count > 0;
    public void Add(Action<string> target) => targets.Add(target);

    public void Write(string line)
    {
        foreach (Action<string> target in targets)
            target(line);
    }
}
