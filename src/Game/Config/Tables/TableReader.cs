/*
 * Turns the bytes of a table file into rows and adds them to the tables it is given. CheckHeader
 * has to run before ReadBody, since the rows begin where it leaves the position. Both share that
 * position and a limit, which ReadRow narrows to the row in hand and widens again afterwards.
 * Lengths and values go through Take, which refuses whatever would pass the limit, so a wrong
 * length ends in an InvalidDataException.
 */
using System.Buffers.Binary;
using System.Collections;
using System.Security.Cryptography;
using System.Text;

namespace Windage.Config.Tables;

/// <summary>Reads a table file. Whatever the bytes are, it gives whole tables or an <see cref="InvalidDataException"/> that says why not.</summary>
public ref struct TableReader
{
    private readonly ReadOnlySpan<byte> data;
    /// <summary>
    /// 0 &lt;= at &lt;= bound &lt;= data.Length holds throughout. Between rows bound is the end of
    /// the file, within a row the end of that row.
    /// </summary>
    private int at, bound;

    // Texts often repeat the one before, as languages do that have no text of their own yet.
    private ReadOnlySpan<byte> lastBytes;
    private string lastText = "";

    private TableReader(ReadOnlySpan<byte> data)
    {
        this.data = data;
        bound = data.Length;
    }

    public static void Read(ReadOnlySpan<byte> file, Table[] tables)
    {
        TableReader reader = new(file);
        reader.CheckHeader();
        reader.ReadBody(tables);
    }

    /// <summary>Whether the file is complete and undamaged, without reading its rows.</summary>
    public static bool IsWhole(ReadOnlySpan<byte> file)
    {
        // A length that doesn't fit also throws InvalidDataException, so a garbled header gives
        // false. So does a sound file of another version or build.
        try
        {
            new TableReader(file).CheckHeader();
            return true;
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }

    private void CheckHeader()
    {
        if (data.Length < TableFormat.HeaderLength)
            throw new InvalidDataException("it is cut off");
        if (ReadText() != TableFormat.FileMark)
            throw new InvalidDataException("it is no table file");
        if (ReadInt() is var version && version != TableFormat.Version)
            throw new InvalidDataException($"its version is {version}, not {TableFormat.Version}");
        if (ReadText() is var build && build != TableData.GetBuildID())
            throw new InvalidDataException("it belongs to another build");
        // Reading the digest moves the position to the first byte behind it, where the hashed part
        // begins.
        string digest = ReadText();
        if (digest != Convert.ToHexStringLower(MD5.HashData(data[at..])))
            throw new InvalidDataException("its digest doesn't fit: the file is damaged");
    }

    private void ReadBody(Table[] tables)
    {
        // Tables have successive tags: with three of them, first to first + 2 stand for tables[0]
        // to tables[2]. The array must therefore have the order it was written in.
        int first = TableFormat.TagOf(CellKind.Row, 0);
        for (int tag = ReadTag(); tag != TableFormat.EndTag; tag = ReadTag())
            if (tag >= first && tag < first + tables.Length)
            {
                Table table = tables[tag - first];
                object row = ReadRow(table.Type, table.NewRow());
                int key = (int)table.Type.Key.Field.GetValue(row)!;
                if (!table.Add(key, row))
                    throw new InvalidDataException($"{table.Name} has two rows with the key {key}");
            }
    }

    private object ReadRow(RowType type, object row)
    {
        int length = ReadInt(), outer = bound;
        if (length < 0 || length > outer - at)
            throw OutOfBound();
        // With the position at 100, a length of 20 and an outer limit of 500, nothing in this row
        // can be read past 120. A nested row narrows that further.
        bound = at + length;
        Column[] columns = type.Columns;
        // The low 16 bits give the column's index. Comparing the whole tag checks the kind as
        // well, so a value isn't read as another kind.
        for (int tag = ReadTag(); tag != TableFormat.EndTag; tag = ReadTag())
            if ((tag & 0xFFFF) is var index && index < columns.Length && columns[index] is var column && column.Tag == tag)
                column.Field.SetValue(row, column.IsList ? ReadList(column, (Array)column.Field.GetValue(row)!) : ReadValue(column));
        at = bound;
        bound = outer;
        return row;
    }

    private object ReadValue(Column column) => column.Kind switch
    {
        CellKind.Int => ReadInt(),
        CellKind.Float => BinaryPrimitives.ReadSingleLittleEndian(Take(4)),
        CellKind.Text => ReadText(),
        CellKind.Long => BinaryPrimitives.ReadInt64LittleEndian(Take(8)),
        CellKind.UInt => BinaryPrimitives.ReadUInt32LittleEndian(Take(4)),
        CellKind.ULong => BinaryPrimitives.ReadUInt64LittleEndian(Take(8)),
        CellKind.Bool => Take(1)[0] != 0,
        CellKind.Enum => Enum.ToObject(column.Entry, ReadInt()),
        _ => ReadRow(RowType.Of(column.Entry), Activator.CreateInstance(column.Entry)!),
    };

    // The entries of a list stand one after another, each behind the list's tag.
    private Array ReadList(Column column, Array before)
    {
        List<object> values = [.. before.Cast<object>(), ReadValue(column)];
        // Only looks ahead: another column's tag stays unread for the loop in ReadRow.
        while (bound - at >= 4 && BinaryPrimitives.ReadInt32LittleEndian(data[at..]) == column.Tag)
        {
            at += 4;
            values.Add(ReadValue(column));
        }
        Array list = Array.CreateInstance(column.Entry, values.Count);
        ((ICollection)values).CopyTo(list, 0);
        return list;
    }

    /// <summary>
    /// Fewer than four bytes before the limit count as the end, so a row needs no end tag.
    /// </summary>
    private int ReadTag() => bound - at < 4 ? TableFormat.EndTag : ReadInt();

    private int ReadInt() => BinaryPrimitives.ReadInt32LittleEndian(Take(4));

    private string ReadText()
    {
        ReadOnlySpan<byte> bytes = Take(ReadInt());
        if (bytes.IsEmpty)
            return "";
        if (!bytes.SequenceEqual(lastBytes))
        {
            lastBytes = bytes;
            lastText = Encoding.UTF8.GetString(bytes);
        }
        return lastText;
    }

    private ReadOnlySpan<byte> Take(int count)
    {
        // Compared by subtraction, because at + count could overflow with a huge count and slip
        // through.
        if (count < 0 || count > bound - at)
            throw OutOfBound();
        at += count;
        return data.Slice(at - count, count);
    }

    private static InvalidDataException OutOfBound() => new("Out of struct bound");
}
