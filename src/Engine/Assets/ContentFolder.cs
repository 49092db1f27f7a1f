namespace Windage.Engine.Assets;

/// <summary>Where the game's content lies, and the one list of its files. Names ignore letter case everywhere.</summary>
public sealed class ContentFolder
{
    // Replaced as a whole: worker threads may be reading.
    private volatile Dictionary<string, string> files = [];
    private volatile (string Asked, string Meant)[] aliases = [];
    private readonly List<string> mounted = [];

    public ContentFolder(string root)
    {
        Root = Path.GetFullPath(root);
        Rescan();
    }

    public string Root { get; }

    /// <summary>Two files whose names differ only by case; the content check reports them.</summary>
    public List<(string First, string Second)> Clashes { get; } = [];

    /// <summary>All files, as paths below the root with forward slashes.</summary>
    public IEnumerable<string> Files => files.Keys;

    /// <summary>Those of one folder and all below it, in order.</summary>
    public IEnumerable<string> FilesIn(string folder, string extension = "") => files.Keys
        .Where(f => f.StartsWith(folder + "/", StringComparison.OrdinalIgnoreCase) && f.EndsWith(extension, StringComparison.OrdinalIgnoreCase))
        .Order(StringComparer.OrdinalIgnoreCase);

    /// <summary>The assets of a folder, by the names that they are loaded with.</summary>
    public IEnumerable<string> NamesIn(string folder, string extension) => FilesIn(folder, extension).Select(f => f[(folder.Length + 1)..^extension.Length]);

    public void Rescan()
    {
        Dictionary<string, string> found = new(StringComparer.OrdinalIgnoreCase);
        Clashes.Clear();
        foreach (string root in (IEnumerable<string>)[Root, .. mounted.Distinct()])
            foreach (string file in ContentFile.In(root))
            {
                string name = Path.GetRelativePath(root, file).Replace('\\', '/');
                if (!found.TryAdd(name, file) && root == Root)
                    Clashes.Add((Path.GetRelativePath(root, found[name]).Replace('\\', '/'), name));
            }
        files = found;
        aliases = [.. ReadPairs("aliases.txt").Select(p => (p.Key, p.Value))];
    }

    /// <summary>Adds the files of another folder of the same shape; where both have one, the game's own holds. Each call wants its own <see cref="Unmount"/>.</summary>
    public void Mount(string folder)
    {
        lock (mounted)
        {
            mounted.Add(folder);
            if (mounted.Count(folder.Equals) == 1)
                Rescan();
        }
    }

    public void Unmount(string folder)
    {
        lock (mounted)
            if (mounted.Remove(folder) && !mounted.Contains(folder))
                Rescan();
    }

    /// <summary>A text of lines "asked for = meant"; empty when there is none.</summary>
    public Dictionary<string, string> ReadPairs(string name)
    {
        Dictionary<string, string> pairs = new(StringComparer.OrdinalIgnoreCase);
        if (Find(name) is { } file)
            foreach (string line in ContentFile.ReadLines(file))
                if (line.Length > 0 && line[0] != '#' && line.Split('=', StringSplitOptions.TrimEntries) is [var asked, var meant])
                    pairs[asked] = meant;
        return pairs;
    }

    /// <summary>The full path of a content file, or none.</summary>
    public string? Find(string name) => files.GetValueOrDefault(name);

    /// <summary>The name a path is kept under: some folders and files are asked for by more than one.</summary>
    public string Resolve(string path)
    {
        path = path.Replace('\\', '/').Trim('/');
        foreach (var (asked, meant) in aliases)
        {
            if (asked.EndsWith('/') ? path.StartsWith(asked, StringComparison.OrdinalIgnoreCase) : path.Equals(asked, StringComparison.OrdinalIgnoreCase))
                return meant + path[asked.Length..];
        }
        return path;
    }

    /// <summary>What WINDAGE_CONTENT names, else the archive that came with the program, else the nearest "content" folder above it.</summary>
    public static ContentFolder Locate()
    {
        if (Environment.GetEnvironmentVariable("WINDAGE_CONTENT") is { Length: > 0 } named)
            return new ContentFolder(named);
        // A Mac keeps what is no code in a folder of its own.
        foreach (string beside in (string[])["", "../Resources"])
            if (Path.Combine(AppContext.BaseDirectory, beside, ContentFile.ArchiveName) is var archive && File.Exists(archive))
                return new ContentFolder(archive);
        for (DirectoryInfo? at = new(AppContext.BaseDirectory); at is not null; at = at.Parent)
        {
            string folder = Path.Combine(at.FullName, "content");
            if (Directory.Exists(Path.Combine(folder, "templates")))
                return new ContentFolder(folder);
        }
        throw new FileNotFoundException($"there is no {ContentFile.ArchiveName} beside the program, and no folder 'content' above it");
    }
}
