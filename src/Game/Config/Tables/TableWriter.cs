using System.Buffers.Binary;
using System.Globalization;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Windage.Config.Tables;

/// <summary>Makes the table file that the game reads, and the archive that brings it to a player.</summary>
public static class TableWriter
{
    public const string ArchiveName = "ReadWritePath.zip";

    /// <summary>The table file made of a folder of tables. With mistakes it is empty.</summary>
    public static byte[] Build(string folder, out IReadOnlyList<ContentException> mistakes, int variant = 0)
    {
        TableSources sources = TableSources.Read(folder, variant);
        TableCheck.Run(sources);
        mistakes = sources.Mistakes;
        return mistakes.Count > 0 ? [] : Write(sources.Tables.All, sources.Digest);
    }

    /// <summary>Packs table files as the game's install expects them: the usual one (0) and those of variants.</summary>
    public static void Pack(string archive, params ReadOnlySpan<(int Variant, byte[] Tables)> files)
    {
        using FileStream file = new(archive, FileMode.Create);
        using ZipArchive zip = new(file, ZipArchiveMode.Create);
        foreach (var (variant, tables) in files)
        {
            ZipArchiveEntry entry = zip.CreateEntry(EntryOf(variant));
            // Equal tables make equal archives.
            entry.LastWriteTime = new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
            using Stream stream = entry.Open();
            stream.Write(tables);
        }
    }

    /// <summary>What a variant's table file is called in the archive.</summary>
    public static string EntryOf(int variant) => $"ReadWritePath/{(variant == 0 ? "Config" : $"v{variant}")}/{DataManager.FileName}";

    /// <param name="mark">Bytes to put behind the rows, where the game doesn't look.</param>
    public static byte[] Write(Table[] tables, ReadOnlySpan<byte> mark = default)
    {
        Output body = new();
        for (int i = 0; i < tables.Length; i++)
            foreach (object row in tables[i].Rows)
            {
                body.Add(TableFormat.TagOf(CellKind.Row, i));
                body.AddRow(tables[i].Type, row, tables[i].NewRow());
            }
        body.Add(TableFormat.EndTag);
        body.Add(mark);

        Output file = new();
        file.Add(TableFormat.FileMark);
        file.Add(TableFormat.Version);
        file.Add(TableData.GetBuildID());
        file.Add(Convert.ToHexStringLower(MD5.HashData(body.Bytes)));
        file.Add(body.Bytes);
        return file.Bytes.ToArray();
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

        /// <summary>A row behind its length. What a fresh one holds anyway is left out.</summary>
        public void AddRow(RowType type, object row, object usual)
        {
            Add(0);
            long begin = stream.Position;
            foreach (Column column in type.Columns)
            {
                object value = column.Field.GetValue(row)!;
                if (value is Array list)
                    foreach (object entry in list)
                        AddValue(column, entry);
                else if (!value.Equals(column.Field.GetValue(usual)))
                    AddValue(column, value);
            }
            long end = stream.Position;
            stream.Position = begin - 4;
            Add((int)(end - begin));
            stream.Position = end;
        }

        private void AddValue(Column column, object value)
        {
            Add(column.Tag);
            switch (value)
            {
                case int or Enum: Add(Convert.ToInt32(value, CultureInfo.InvariantCulture)); break;
                case float number: Add(BitConverter.SingleToInt32Bits(number)); break;
                case string text: Add(text); break;
                case long number: Add(BitConverter.GetBytes(number)); break;
                case uint number: Add((int)number); break;
                case ulong number: Add(BitConverter.GetBytes(number)); break;
                case bool flag: stream.WriteByte(flag ? (byte)1 : (byte)0); break;
                default: AddRow(RowType.Of(column.Entry), value, Activator.CreateInstance(column.Entry)!); break;
            }
        }
    }
}
