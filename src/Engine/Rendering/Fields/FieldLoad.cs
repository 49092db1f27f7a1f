using System.Collections.Concurrent;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using Windage.Engine.Assets;
using Windage.Engine.Rendering.Fields.Baking;
using Windage.Engine.Scene;
using Windage.Engine.Storage;

namespace Windage.Engine.Rendering.Fields;

/// <summary>
/// A field's picture on its way. It is computed once, on worker threads, and kept in the cache folder under a name made from all that
/// it depends on; from there it is at hand at once.
/// </summary>
public sealed class FieldLoad : IWaitable
{
    // Some fifteen fields; those that nobody has seen for longest make room.
    private const long MostBytes = 900_000_000;

    private static readonly ConcurrentDictionary<string, FieldLoad> Running = new();

    /// <summary>Changes with the code that computes pictures; the build works it out.</summary>
    private static readonly string Sources = typeof(FieldLoad).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(a => a.Key == "FieldSources").Value!;

    private readonly string file;
    private volatile float progress;
    private volatile bool done, failed;
    private byte[]? unsaved;

    /// <summary>When the file was written that has been found whole.</summary>
    private DateTime written;

    private FieldLoad(string file) => this.file = file;

    /// <summary>0 to 1, for a loading screen.</summary>
    public float Progress => progress;
    public bool IsDone => done;

    /// <summary>The picture is on disk: showing the field costs nothing.</summary>
    public static bool IsKept(Landscape land) => File.Exists(FileOf(land));

    private static string FileOf(Landscape land)
    {
        string key = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{Sources} {land.Source}")))[..24];
        return Path.Combine(AppFolders.Pictures, $"{(land.Name.Length > 0 ? Path.GetFileName(land.Name) : "field")}-{key}.field");
    }

    /// <summary>Begins, or finds what was begun. Done within some frames when the picture is on disk.</summary>
    public static FieldLoad Of(Landscape land)
    {
        string file = FileOf(land);
        // It has made room since for those of later levels, or was changed: whoever comes back waits for a good one, not before an empty sky.
        if (Running.TryGetValue(file, out FieldLoad? before) && before is { done: true, failed: false, unsaved: null } && File.GetLastWriteTimeUtc(file) != before.written)
            Running.TryRemove(new(file, before));
        return Running.GetOrAdd(file, static (file, land) =>
        {
            FieldLoad load = new(file);
            Resources.Work(() => load.Prepare(land));
            return load;
        }, land);
    }

    /// <summary>Its file can't be read any more, though it could when it was looked at: the next one to ask has it looked at again, or made.</summary>
    internal static void Forget(Landscape land) => Running.TryRemove(FileOf(land), out _);

    /// <summary>None when it could not be computed, or is not there any more.</summary>
    internal FieldStore? Open()
    {
        if (unsaved is not null)
            return FieldStore.Open(unsaved);
        if (failed)
            return null;
        try
        {
            if (File.GetLastWriteTimeUtc(file) == written)
                return FieldStore.Open(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Somebody emptied the cache while the game ran.
        }
        Running.TryRemove(new(file, this));
        return null;
    }

    private void Prepare(Landscape land)
    {
        written = File.GetLastWriteTimeUtc(file);
        bool kept = FieldStore.IsWhole(file);
        failed = !kept;
        try
        {
            if (kept)
                MarkSeen();
            else
                Save(FieldBake.Run(land, p => progress = Math.Max(progress, p * 0.95f)));
            failed = false;
        }
        finally
        {
            progress = 1;
            done = true;
        }
        if (!kept)
            GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }

    private void MarkSeen()
    {
        try
        {
            File.SetLastAccessTimeUtc(file, DateTime.UtcNow);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // It only leaves the sooner for it.
        }
    }

    private void Save(FieldPicture picture)
    {
        string fresh = $"{file}.{Environment.ProcessId}.new";
        try
        {
            DirectoryInfo folder = Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            MakeRoom(folder);
            using (FileStream stream = File.Create(fresh))
                FieldStore.Write(stream, picture, file);
            File.Move(fresh, file, overwrite: true);
            written = File.GetLastWriteTimeUtc(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Without a place on disk the field still shows; it has to be computed each time.
            Log.Warn($"the field's picture can't be kept in '{file}': {e.Message}");
            if (File.Exists(fresh))
                File.Delete(fresh);
            MemoryStream memory = new();
            FieldStore.Write(memory, picture, file);
            unsaved = memory.ToArray();
        }
    }

    private static void MakeRoom(DirectoryInfo folder)
    {
        long kept = 0;
        foreach (FileInfo other in folder.GetFiles().OrderByDescending(f => f.LastAccessTimeUtc))
        {
            kept += other.Length;
            if (kept > MostBytes)
                other.Delete();
        }
    }
}
