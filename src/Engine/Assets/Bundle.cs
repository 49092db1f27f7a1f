using System.Security.Cryptography;
using Windage.Engine.Scene;
using Windage.Engine.Storage;

namespace Windage.Engine.Assets;

/// <summary>Content that comes in one file: a zip archive of the same folders and formats as the content folder. While it is open, its assets load by their names like any other.</summary>
public sealed class Bundle : IDisposable
{
    /// <summary>Days after which a pack that nobody has opened makes room for others.</summary>
    private const int Kept = 30;

    private readonly string folder;

    private Bundle(string folder) => this.folder = folder;

    /// <summary>None, and one line in the log, when the file is missing or broken.</summary>
    public static Bundle? Open(string file)
    {
        try
        {
            string folder = Path.Combine(AppFolders.Cache, "bundles", Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(file)))[..24]);
            if (!Directory.Exists(folder))
                Unpack(file, folder);
            else if (!Unpacker.IsUnpacked(file, folder) && Unpacker.Unpack(file, folder) is [var problem, ..])
                throw new InvalidDataException(problem);
            Directory.SetLastWriteTimeUtc(folder, DateTime.UtcNow);
            Resources.Content.Mount(folder);
            Bundle bundle = new(folder);
            bundle.ForgetNames();
            return bundle;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error($"{file}: {e.Message}");
            return null;
        }
    }

    /// <summary>Beside its place first, so that a broken or interrupted one is never taken for whole.</summary>
    private static void Unpack(string file, string folder)
    {
        string fresh = $"{folder}.{Environment.ProcessId}-{Environment.CurrentManagedThreadId}";
        try
        {
            if (Unpacker.Unpack(file, fresh) is [var problem, ..])
                throw new InvalidDataException(problem);
            Directory.Move(fresh, folder);
            foreach (DirectoryInfo old in new DirectoryInfo(Path.GetDirectoryName(folder)!).GetDirectories().Where(static pack => pack.LastWriteTimeUtc < DateTime.UtcNow.AddDays(-Kept)))
                old.Delete(recursive: true);
        }
        catch (IOException) when (Directory.Exists(folder))
        {
            // Somebody else was quicker.
        }
        finally
        {
            if (Directory.Exists(fresh))
                Directory.Delete(fresh, recursive: true);
        }
    }

    /// <summary>The same on a worker thread.</summary>
    public static AssetLoad<Bundle> OpenAsync(string file)
    {
        AssetLoad<Bundle> load = new();
        Resources.Work(() =>
        {
            Bundle? bundle = null;
            try
            {
                bundle = Open(file);
            }
            finally
            {
                load.Finish(bundle);
            }
        });
        return load;
    }

    /// <summary>Its assets of all kinds, by the names that they are loaded with.</summary>
    public IEnumerable<string> Names => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
        .Select(file => string.Join('/', Path.GetRelativePath(folder, Path.ChangeExtension(file, null)).Split(Path.DirectorySeparatorChar)[1..]))
        .Order(StringComparer.Ordinal);

    /// <summary>Its assets that are in use stay so; new loads no longer find them.</summary>
    public void Dispose()
    {
        Resources.Content.Unmount(folder);
        ForgetNames();
    }

    // Someone may have asked before, in vain.
    private void ForgetNames()
    {
        foreach (string name in Names)
            Resources.Forget(name);
    }
}
