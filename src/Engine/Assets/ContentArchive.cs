using System.Collections.Concurrent;
using System.IO.Compression;
using System.IO.Hashing;

namespace Windage.Engine.Assets;

/// <summary>All content in one file. Each read is held against its checksum, so damage never passes for content.</summary>
internal sealed class ContentArchive
{
    /// <summary>A damaged length must not take all memory.</summary>
    private const long LargestFile = 1 << 28;

    // One of these reads one file at a time, and loads run side by side.
    private readonly ConcurrentBag<ZipArchive> readers = [];

    public ContentArchive(string path)
    {
        Path = path;
        ZipArchive first = ZipFile.OpenRead(path);
        Names = [.. first.Entries.Where(static entry => entry.Name.Length > 0).Select(static entry => entry.FullName)];
        readers.Add(first);
    }

    public string Path { get; }
    public HashSet<string> Names { get; }

    /// <summary>The first file that is not as it was packed, or none. Takes a tenth of a second, and little memory.</summary>
    public string? FindDamage()
    {
        using ZipArchive reader = ZipFile.OpenRead(Path);
        Crc32 sum = new();
        foreach (ZipArchiveEntry entry in reader.Entries)
        {
            try
            {
                using Stream stream = entry.Open();
                sum.Append(stream);
            }
            catch (InvalidDataException)
            {
                return entry.FullName;
            }
            if (sum.GetCurrentHashAsUInt32() != entry.Crc32)
                return entry.FullName;
            sum.Reset();
        }
        return null;
    }

    public byte[] Read(string name)
    {
        if (!readers.TryTake(out ZipArchive? reader))
            reader = ZipFile.OpenRead(Path);
        try
        {
            ZipArchiveEntry entry = reader.GetEntry(name) ?? throw new FileNotFoundException($"there is no '{name}' in {Path}");
            byte[] bytes = new byte[entry.Length <= LargestFile ? entry.Length : throw Damaged(name)];
            using (Stream stream = entry.Open())
                if (stream.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false) < bytes.Length)
                    throw Damaged(name);
            return Crc32.HashToUInt32(bytes) == entry.Crc32 ? bytes : throw Damaged(name);
        }
        finally
        {
            readers.Add(reader);
        }
    }

    private InvalidDataException Damaged(string name) => new($"'{name}' in {Path} is damaged");
}
