/*
 * Turns the bytes of a table file into `TableData` in one forward pass. `CheckHeader` must run
 * first: it tests mark, version, build and digest and leaves `at` on the first row's tag, where
 * `ReadBody` goes on. `ReadRow` then fills one row at a time, matching tags to columns. Every read
 * goes through `Take`, which moves `at` and refuses to pass `bound`.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Windage.Config;

/// <summary>Reads a table file. Whatever the bytes are, it gives whole tables or an <see cref="InvalidDataException"/> that says why not.</summary>
public ref struct TableReader
{
    private readonly ReadOnlySpan<byte> data;
    /// <summary>
    /// `at` is the next unread byte; `bound` is where reading must stop, the end of the file or,
    /// inside `ReadRow`, of the row.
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

    public static TableData Read(ReadOnlySpan<byte> file)
    {
        TableReader reader = new(file);
        reader.CheckHeader();
        TableData tables = new();
        reader.ReadBody(tables);
        return tables;
    }

    /// <summary>Whether the file is complete and undamaged, without reading its rows.</summary>
    public static bool IsWhole(ReadOnlySpan<byte> file)
    {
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

    /// <summary>
    /// The order of reads is the order in the file. The least length is 82: mark 4 + 2, version 4,
    /// build id 4 + 32, digest 4 + 32, each text behind a length of 4 bytes.
    /// </summary>
    private void CheckHeader()
    {
        if (data.Length < TableFormat.HeaderLength)
            throw new InvalidDataException("it is cut off");
        if (ReadText() != TableFormat.FileMark)
            throw new InvalidDataException("it is no table file");
        if (ReadInt() is var version && version != TableFormat.Version)
            throw new InvalidDataException($"its version is {version}, not {TableFormat.Version}");
        if (ReadText() is var build && build != TableFormat.BuildId)
            throw new InvalidDataException("it belongs to another build");
        string digest = ReadText();
        // By now `at` is behind the digest, so the hash covers all the rest, including what stands
        // after the end tag.
        if (digest != Convert.ToHexStringLower(MD5.HashData(data[at..])))
            throw new InvalidDataException("its digest doesn't fit: the file is damaged");
    }

    private void ReadBody(TableData tables)
    {
        // Table tags run on from 10 << 16 = 655360, so 655363 is table 3 of `tables.All`.
        int first = TableFormat.RowTag(0);
        for (int tag = ReadTag(); tag != TableFormat.EndTag; tag = ReadTag())
            if (tag >= first && tag < first + tables.All.Length)
                ReadRow(tables.All[tag - first]);
    }

    private void ReadRow(Table table)
    {
        int length = ReadInt(), outer = bound;
        if (length < 0 || length > outer - at)
            throw OutOfBound();
        // Narrows reading to this row, so a wrong length inside it can't reach into the next one.
        bound = at + length;
        // The writer leaves out values equal to a fresh row's, so columns without a tag keep their
        // defaults.
        object row = table.NewRow();
        Column[] columns = table.Type.Columns;
        // Stays 0 when the first column was left out for being 0. That column has to be an int, or
        // the cast below throws.
        int key = 0;
        for (int tag = ReadTag(); tag != TableFormat.EndTag; tag = ReadTag())
        {
            // The low 16 bits are the column's index: 65538 gives 2. The whole tag must match as
            // well, not just the index.
            int index = tag & 0xFFFF;
            if (index >= columns.Length || columns[index].Tag != tag)
                continue;
            Column column = columns[index];
            object value = column.IsList ? ReadList(column, row) : ReadValue(column.Kind);
            column.Field.SetValue(row, value);
            if (index == 0)
                key = (int)value;
        }
        if (!table.Add(key, row))
            throw new InvalidDataException($"{table.Name} has two rows with the key {key}");
        // Goes to the row's end even if an end tag stopped the loop earlier, then gives the outer
        // limit back.
        at = bound;
        bound = outer;
    }

    private object ReadValue(CellKind kind) => kind switch
    {
        CellKind.Int => ReadInt(),
        CellKind.Float => ReadFloat(),
        _ => ReadText(),
    };

    // The elements of a list stand one after another, each behind the list's tag.
    private object ReadList(Column column, object row) => column.Kind switch
    {
        CellKind.IntList => Gather(column, (int[])column.Field.GetValue(row)!, static (ref TableReader r) => r.ReadInt()),
        CellKind.FloatList => Gather(column, (float[])column.Field.GetValue(row)!, static (ref TableReader r) => r.ReadFloat()),
        _ => Gather(column, (string[])column.Field.GetValue(row)!, static (ref TableReader r) => r.ReadText()),
    };

    /// <summary>
    /// Takes the reader by ref so that the element's read moves this reader and not a copy; a
    /// lambda can't capture a ref struct.
    /// </summary>
    private delegate T Element<out T>(ref TableReader reader);

    private T[] Gather<T>(Column column, T[] before, Element<T> read)
    {
        // `ReadRow` has already taken the first element's tag, so its value comes next. Later
        // elements are added to what the row holds.
        List<T> values = [.. before, read(ref this)];
        // Peeks at the tag without moving, since another column's tag must be left for `ReadRow`.
        while (bound - at >= 4 && BinaryPrimitives.ReadInt32LittleEndian(data[at..]) == column.Tag)
        {
            at += 4;
            values.Add(read(ref this));
        }
        return [.. values];
    }

    /// <summary>
    /// Fewer than 4 bytes left count as an end tag, so rows need none of their own.
    /// </summary>
    private int ReadTag() => bound - at < 4 ? TableFormat.EndTag : ReadInt();

    private int ReadInt() => BinaryPrimitives.ReadInt32LittleEndian(Take(4));

    private float ReadFloat() => BinaryPrimitives.ReadSingleLittleEndian(Take(4));

    private string ReadText()
    {
        ReadOnlySpan<byte> bytes = Take(ReadInt());
        if (bytes.IsEmpty)
            return "";
        // An equal text gives the same string again without decoding; empty texts return earlier
        // and leave the remembered one in place.
        if (!bytes.SequenceEqual(lastBytes))
        {
            lastBytes = bytes;
            lastText = Encoding.UTF8.GetString(bytes);
        }
        return lastText;
    }

    private ReadOnlySpan<byte> Take(int count)
    {
        // Subtracting keeps a huge count from overflowing, as `at + count` could.
        if (count < 0 || count > bound - at)
            throw OutOfBound();
        at += count;
        return data.Slice(at - count, count);
    }

    private static InvalidDataException OutOfBound() => new("Out of struct bound");
}
