using System.Collections.Concurrent;

namespace Windage.Engine.Assets;

/// <summary>
/// Reads content files. They lie in a folder while the game is made and in one archive where it is given away: then their paths go on
/// inside that archive, as in "…/content.zip/texts/styles.xml".
/// </summary>
public static class ContentFile
{
    public const string ArchiveName = "content.zip";

    private static readonly ConcurrentDictionary<string, ContentArchive> Archives = new();

    /// <summary>What is damaged in an archive is an <see cref="InvalidDataException"/>.</summary>
    public static byte[] Read(string file) => Split(file) is var (archive, name) ? archive.Read(name) : File.ReadAllBytes(file);

    public static Stream Open(string file) => Split(file) is var (archive, name) ? new MemoryStream(archive.Read(name), writable: false) : File.OpenRead(file);

    public static string ReadText(string file)
    {
        using StreamReader reader = new(Open(file));
        return reader.ReadToEnd();
    }

    public static IEnumerable<string> ReadLines(string file)
    {
        using StreamReader reader = new(Open(file));
        while (reader.ReadLine() is { } line)
            yield return line;
    }

    public static bool Exists(string file) => Split(file) is var (archive, name) ? archive.Names.Contains(name) : File.Exists(file);

    /// <summary>Changes when the file does.</summary>
    public static long DateOf(string file) => File.GetLastWriteTimeUtc(Split(file) is var (archive, _) ? archive.Path : file).Ticks;

    /// <summary>The first damaged file of an archive. Loose files have nothing to hold them against.</summary>
    public static string? FindDamage(string root) => Archives.GetValueOrDefault(root)?.FindDamage();

    /// <summary>The paths of all files in a folder, or in an archive.</summary>
    internal static IEnumerable<string> In(string root) => Path.GetFileName(root) == ArchiveName && File.Exists(root)
        ? Archives.GetOrAdd(root, static path => new ContentArchive(path)).Names.Select(name => Path.Combine(root, name))
        : Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories);

    private static (ContentArchive Archive, string Name)? Split(string file)
    {
        foreach (var (path, archive) in Archives)
            if (file.Length > path.Length && file.StartsWith(path, StringComparison.Ordinal) && file[path.Length] is '/' or '\\')
                return (archive, file[(path.Length + 1)..].Replace('\\', '/'));
        return null;
    }
}
