using System.Collections.Concurrent;
using System.Reflection;

namespace Windage.Config.Tables;

/// <summary>What a cell, or each entry of a list, holds. The numbers stand in the table file.</summary>
public enum CellKind : byte { None, Int, Long, UInt, ULong, Float, Text, Bool, Enum, Record, Row }

/// <summary>A column: one field of a row type.</summary>
/// <param name="Kind">Of its entries, when it is a list.</param>
/// <param name="Tag">How the table file marks its values.</param>
public sealed record Column(string Name, CellKind Kind, bool IsList, int Tag, FieldInfo Field)
{
    /// <summary>The type of the cell, or of each entry.</summary>
    public Type Entry { get; } = IsList ? Field.FieldType.GetElementType()! : Field.FieldType;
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
            bool isList = fields[i].FieldType.IsArray;
            CellKind kind = KindOf(isList ? fields[i].FieldType.GetElementType()! : fields[i].FieldType);
            Columns[i] = new Column(fields[i].Name, kind, isList, TableFormat.TagOf(kind, i), fields[i]);
        }
    }

    public Column[] Columns { get; }
    public Column Key => Columns[0];

    public static RowType Of(Type type) => Known.GetOrAdd(type, static t => new RowType(t));

    private static CellKind KindOf(Type type) => type.IsEnum ? CellKind.Enum : Type.GetTypeCode(type) switch
    {
        TypeCode.Int32 => CellKind.Int,
        TypeCode.Int64 => CellKind.Long,
        TypeCode.UInt32 => CellKind.UInt,
        TypeCode.UInt64 => CellKind.ULong,
        TypeCode.Single => CellKind.Float,
        TypeCode.String => CellKind.Text,
        TypeCode.Boolean => CellKind.Bool,
        TypeCode.Object when type.IsClass => CellKind.Record,
        _ => throw new NotSupportedException($"a row can't hold a {type.Name}"),
    };
}
