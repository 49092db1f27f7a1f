using System.IO.Compression;

namespace Windage.Services.Loading;

/// <summary>Unpacks archives.</summary>
public static class UnZipClass
{
    /// <summary>False when an entry could not be written, or would have gone elsewhere; the others are there all the same.</summary>
    /// <param name="exclude">A folder that is left out of the entries' names.</param>
    public static bool UnZip(string archive, string target, string? exclude = null)
    {
        bool whole = true;
        string root = Path.GetFullPath(target) + Path.DirectorySeparatorChar;
        using ZipArchive zip = ZipFile.OpenRead(archive);
        foreach (ZipArchiveEntry entry in zip.Entries)
        {
            if (entry.Name.Length == 0)
                continue;
            string name = string.IsNullOrEmpty(exclude) ? entry.FullName : entry.FullName.Replace(exclude + "/", "");
            string path = Path.GetFullPath(Path.Combine(root, name));
            try
            {
                if (!path.StartsWith(root, StringComparison.Ordinal))
                    throw new InvalidDataException("it leads out of the folder");
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                entry.ExtractToFile(path, overwrite: true);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                Log.Error($"'{entry.FullName}' of {archive} is not unpacked: {e.Message}");
                whole = false;
            }
        }
        return whole;
    }
}
