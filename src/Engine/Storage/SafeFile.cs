using Windage.Engine.Scene;

namespace Windage.Engine.Storage;

/// <summary>Files that matter: written to a neighbour, flushed, then renamed; the last good copy stays beside them.</summary>
public static class SafeFile
{
    /// <summary>Told each step of a write as it is reached, so that tests can end the process there.</summary>
    [ThreadStatic] public static Action<string>? Reached;

    public static string BackupOf(string path) => path + ".bak";

    public static void Write(string path, ReadOnlySpan<byte> data)
    {
        string fresh = path + ".new";
        using (FileStream file = new(fresh, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
        {
            Reached?.Invoke("opened");
            file.Write(data[..(data.Length / 2)]);
            Reached?.Invoke("half written");
            file.Write(data[(data.Length / 2)..]);
            file.Flush(flushToDisk: true);
        }
        Reached?.Invoke("written");
        if (File.Exists(path))
            File.Move(path, BackupOf(path), overwrite: true);
        Reached?.Invoke("backed up");
        File.Move(fresh, path, overwrite: true);
        Reached?.Invoke("done");
    }

    /// <summary>The newest good copy; a damaged one is told of and set aside as ".damaged". None when no copy is good.</summary>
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
            Log.Error($"{candidate} is damaged and set aside: {problem}");
            File.Move(candidate, path + ".damaged", overwrite: true);
        }
        return null;
    }
}
