using Windage.Engine.Scene;

namespace Windage.Engine.Storage;

/// <summary>Files that matter: written to a neighbour, flushed, then renamed; the last good copy stays beside them.</summary>
public static class SafeFile
{
    private const string Fresh = ".new";

    /// <summary>Told each step of a write as it is reached, so that tests can end the game there.</summary>
    [ThreadStatic] public static Action<string>? Reached;

    public static string BackupOf(string path) => path + ".bak";

    public static void Write(string path, ReadOnlySpan<byte> data)
    {
        string fresh = WriteBeside(path, data, flush: true);
        if (File.Exists(path))
            File.Move(path, BackupOf(path), overwrite: true);
        Reached?.Invoke("backed up");
        File.Move(fresh, path, overwrite: true);
        Reached?.Invoke("done");
    }

    /// <summary>The same without a copy, and for files that others can restore without waiting for the disk.</summary>
    public static void Replace(string path, ReadOnlySpan<byte> data, bool flush = false)
    {
        File.Move(WriteBeside(path, data, flush), path, overwrite: true);
        Reached?.Invoke("replaced");
    }

    /// <summary>All of them or none: each is written before the first takes its place, so that a full disk changes nothing.</summary>
    public static void ReplaceAll(IReadOnlyDictionary<string, byte[]> files)
    {
        Dictionary<string, byte[]> replaced = [];
        try
        {
            foreach (var (path, data) in files)
                WriteBeside(path, data, flush: true);
            foreach (string path in files.Keys)
            {
                byte[] before = File.ReadAllBytes(path);
                File.Move(path + Fresh, path, overwrite: true);
                replaced[path] = before;
            }
        }
        catch
        {
            // What is left lying there takes the room that the old ones need.
            foreach (string path in files.Keys)
                File.Delete(path + Fresh);
            foreach (var (path, before) in replaced)
                Replace(path, before, flush: true);
            throw;
        }
    }

    /// <summary>The newest good copy; a damaged one is told of and set aside. None when no copy is good.</summary>
    /// <param name="problemOf">Says what is wrong with the data; none when it is good.</param>
    public static byte[]? Read(string path, Func<byte[], string?> problemOf)
    {
        foreach (string candidate in (ReadOnlySpan<string>)[path, BackupOf(path)])
        {
            if (!File.Exists(candidate))
                continue;
            byte[] data = File.ReadAllBytes(candidate);
            if (problemOf(data) is not { } problem)
                return data;
            SetAside(candidate, problem);
        }
        return null;
    }

    /// <summary>Keeps a file that is no good for whoever can still make something of it.</summary>
    public static void SetAside(string path, string problem)
    {
        Log.Error($"{path} is damaged and set aside: {problem}");
        try
        {
            File.Move(path, path + ".damaged", overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Then it stays where it is.
        }
    }

    private static string WriteBeside(string path, ReadOnlySpan<byte> data, bool flush)
    {
        string fresh = path + Fresh;
        using (FileStream file = new(fresh, FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0))
        {
            Reached?.Invoke("opened");
            file.Write(data[..(data.Length / 2)]);
            Reached?.Invoke("half written");
            file.Write(data[(data.Length / 2)..]);
            if (flush)
                file.Flush(flushToDisk: true);
        }
        Reached?.Invoke("written");
        return fresh;
    }
}
