using System.IO.Compression;
using System.IO.Hashing;

namespace Windage.Engine.Storage;

/// <summary>Unpacks zip archives. Nothing damaged takes the place of a good file, and nothing leaves its folder.</summary>
public static class Unpacker
{
    /// <summary>Each file that could not be unpacked, and why; the others are there all the same.</summary>
    /// <param name="leftOut">A folder that is left out of the files' names.</param>
    public static List<string> Unpack(string archive, string folder, string leftOut = "")
    {
        List<string> problems = [];
        string root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
        using ZipArchive zip = ZipFile.OpenRead(archive);
        foreach (ZipArchiveEntry entry in zip.Entries)
        {
            if (entry.Name.Length == 0)
                continue;
            try
            {
                string path = Path.GetFullPath(Path.Combine(root, leftOut.Length > 0 ? entry.FullName.Replace(leftOut + "/", "") : entry.FullName));
                if (!path.StartsWith(root, StringComparison.Ordinal))
                    throw new InvalidDataException("it leads out of the folder");
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                Write(entry, path + ".new");
                File.Move(path + ".new", path, overwrite: true);
            }
            // The last one: a damaged name can hold what no path may.
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException or ArgumentException)
            {
                problems.Add($"'{entry.FullName}' of {archive} is not unpacked: {e.Message}");
            }
        }
        return problems;
    }

    /// <summary>Whether all of the archive lies in the folder as it was packed.</summary>
    public static bool IsUnpacked(string archive, string folder)
    {
        using ZipArchive zip = ZipFile.OpenRead(archive);
        return zip.Entries.All(entry => entry.Name.Length == 0 || new FileInfo(Path.Combine(folder, entry.FullName)) is { Exists: true } file
            && file.Length == entry.Length && Crc32.HashToUInt32(File.ReadAllBytes(file.FullName)) == entry.Crc32);
    }

    private static void Write(ZipArchiveEntry entry, string file)
    {
        Crc32 sum = new();
        byte[] part = new byte[1 << 16];
        using Stream from = entry.Open();
        using FileStream to = File.Create(file);
        for (int read; to.Position <= entry.Length && (read = from.Read(part)) > 0;)
        {
            sum.Append(part.AsSpan(0, read));
            to.Write(part, 0, read);
        }
        if (to.Position != entry.Length || sum.GetCurrentHashAsUInt32() != entry.Crc32)
            throw new InvalidDataException("it is damaged");
    }
}
