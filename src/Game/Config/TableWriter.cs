using System.Buffers.Binary;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Windage.Engine.Assets;

namespace Windage.Config;

/// <summary>Makes the table file that the game reads, and the archive that brings it to a player.</summary>
public static class TableWriter
{
    public const string ArchiveName = "ReadWritePath.zip";

    /// <summary>The table file made of a folder of tables. With mistakes it is empty.</summary>
    public static byte[] Build(string folder, out IReadOnlyList<ContentException> mistakes)
    {
        TableSources sources = TableSources.Read(folder);
        TableCheck.Run(sources);
        mistakes = sources.Mistakes;
        return mistakes.Count > 0 ? [] : Write(sources.Tables, sources.Digest);
    }

    /// <summary>Packs a table file as the game's install expects it.</summary>
    public static void Pack(byte[] tables, string archive)
    {
        using FileStream file = new(archive, FileMode.Create);
        using ZipArchive zip = new(file, ZipArchiveMode.Create);
        ZipArchiveEntry entry = zip.CreateEntry("ReadWritePath/Config/" + DataManager.FileName);
        // Equal tables make equal archives.
        entry.LastWriteTime = new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
        using Stream stream = entry.Open();
        stream.Write(tables);
    }

    /// <param name="mark">Bytes to put behind the rows, where the game doesn't look.</param>
    public static byte[] Write(TableData tables, ReadOnlySpan<byte> mark = default)
    {
        Output body = new();
        for (int i = 0; i < tables.All.Length; i++)
            foreach (object row in tables.All[i].Rows)
                body.Add(TableFormat.RowTag(i), () => WriteRow(body, tables.All[i], row));
        body.Add(TableFormat.EndTag);
        body.Add(mark);

        Output file = new();
        file.Add(TableFormat.FileMark);
        file.Add(TableFormat.Version);
        file.Add(TableFormat.BuildId);
        file.Add(Convert.ToHexStringLower(MD5.HashData(body.Bytes)));
        file.Add(body.Bytes);
        return file.Bytes.ToArray();
    }

    // What a fresh row holds anyway is left out.
    private static void WriteRow(Output output, Table table, object row)
    {
        object usual = table.NewRow();
        foreach (Column column in table.Type.Columns)
        {
            object value = column.Field.GetValue(row)!;
            if (value is Array list)
                foreach (object element in list)
                    output.AddField(column.Tag, element);
            else if (!value.Equals(column.Field.GetValue(usual)))
                output.AddField(column.Tag, value);
        }
    }

    private sealed class Output
    {
        private readonly MemoryStream stream = new();

        public ReadOnlySpan<byte> Bytes => stream.GetBuffer().AsSpan(0, (int)stream.Length);

        public void Add(ReadOnlySpan<byte> bytes) => stream.Write(bytes);

        public void Add(int number)
        {
            Span<byte> bytes = stackalloc byte[4];
            BinaryPrimitives.WriteInt32LittleEndian(bytes, number);
            stream.Write(bytes);
        }

        public void Add(string text)
        {
            byte[] bytes = Encoding.UTF8.GetBytes(text);
            Add(bytes.Length);
            stream.Write(bytes);
        }

        public void AddField(int tag, object value)
        {
            Add(tag);
            if (value is string text)
                Add(text);
            else
                Add(value is float number ? BitConverter.SingleToInt32Bits(number) : (int)value);
        }

        /// <summary>A tag, then what the action writes, behind its length.</summary>
        public void Add(int tag, Action content)
        {
            Add(tag);
            Add(0);
            long begin = stream.Position;
            content();
            long end = stream.Position;
            stream.Position = begin - 4;
            Add((int)(end - begin));
            stream.Position = end;
        }
    }
}
