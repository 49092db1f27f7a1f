using System.Collections.Concurrent;
using System.Reflection;

namespace Windage.Config;

/// <summary>What a cell holds.</summary>
public enum CellKind : byte { Int, Float, Text, IntList, FloatList, TextList }

/// <summary>A column: one field of a row type.</summary>
/// <param name="Tag">How the table file marks its values.</param>
public sealed record Column(string Name, CellKind Kind, int Tag, FieldInfo Field)
{
    public bool IsList => Kind >= CellKind.IntList;
}

/// <summary>
/// The columns of a row type, in the order in which the class declares its fields: that order is the file format,
/// so new fields go to the end. The first is the key. Reader, writer and check all work from this.
/// </summary>
public sealed class RowType
{
    private static readonly ConcurrentDictionary<Type, RowType> Known = new();

    private RowType(Type type)
    {
        FieldInfo[] fields = type.GetFields(BindingFlags.Public | BindingFlags.Instance);
        Array.Sort(fields, static (a, b) => a.MetadataToken.CompareTo(b.MetadataToken));
        Columns = new Column[fields.Length];
        for (int i = 0; i < fields.Length; i++)
        {
            CellKind kind = KindOf(fields[i].FieldType);
            Columns[i] = new Column(fields[i].Name, kind, TagOf(kind, i), fields[i]);
        }
    }

    public Column[] Columns { get; }
    public Column Key => Columns[0];

    public static RowType Of(Type type) => Known.GetOrAdd(type, static t => new RowType(t));

    private static CellKind KindOf(Type type) =>
        type == typeof(int) ? CellKind.Int
        : type == typeof(float) ? CellKind.Float
        : type == typeof(string) ? CellKind.Text
        : type == typeof(int[]) ? CellKind.IntList
        : type == typeof(float[]) ? CellKind.FloatList
        : type == typeof(string[]) ? CellKind.TextList
        : throw new NotSupportedException($"a row can't hold a {type.Name}");

    private static int TagOf(CellKind kind, int index) => (kind switch
    {
        CellKind.Int or CellKind.IntList => TableFormat.IntKind,
        CellKind.Float or CellKind.FloatList => TableFormat.FloatKind,
        _ => TableFormat.TextKind,
    } << 16) | index;
}
