using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Windage.Engine.Storage;

/// <summary>Keeps a second copy of the game off the player's files, and lets it call the first one. It ends with its process, however that ends.</summary>
public sealed partial class FolderLock : IDisposable
{
    private const double LookEvery = 0.25, Patience = 3;

    private readonly FileStream? file;
    private readonly string call;
    private long lastLook = Stopwatch.GetTimestamp();

    private FolderLock(string folder, FileStream? file)
    {
        (this.file, call) = (file, CallIn(folder));
        // Nobody waits any more for what an earlier run left.
        if (file is not null)
            Remove();
    }

    /// <summary>None while another process has the folder. Where nothing can be written there is nothing to keep apart.</summary>
    public static FolderLock? Take(string folder)
    {
        try
        {
            return new FolderLock(folder, new FileStream(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The numbers by which Linux, Windows (two) and macOS say that the file is in use.
            return e is IOException && (e.HResult & 0xFFFF) is 11 or 32 or 33 or 35 ? null : new FolderLock(folder, null);
        }
    }

    /// <summary>Asks the game that has the folder to show itself. False when it doesn't answer.</summary>
    /// <param name="silent">Called when there is no answer for long; it can ask whether one has come after all.</param>
    public static bool CallOwner(string folder, Action<Func<bool>>? silent = null)
    {
        string call = CallIn(folder);
        try
        {
            // Windows lets only the program that the user has just started hand its place in front to another.
            if (OperatingSystem.IsWindows())
                AllowSetForegroundWindow(-1);
            File.WriteAllBytes(call, []);
            for (long begin = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(begin).TotalSeconds < Patience; Thread.Sleep(20))
                if (HasAnswered())
                    return true;
            silent?.Invoke(HasAnswered);
            if (HasAnswered())
                return true;
            File.Delete(call);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Then it can't be called.
        }
        return false;

        bool HasAnswered() => !File.Exists(call);
    }

    /// <summary>Whether another copy has called since the last time. Cheap enough to be asked for every picture.</summary>
    public bool WasCalled()
    {
        if (file is null || Stopwatch.GetElapsedTime(lastLook).TotalSeconds < LookEvery)
            return false;
        lastLook = Stopwatch.GetTimestamp();
        return File.Exists(call) && Remove();
    }

    /// <summary>False while another program reads it, such as a virus scanner: Windows deletes nothing that is open.</summary>
    private bool Remove()
    {
        try
        {
            File.Delete(call);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    public void Dispose() => file?.Dispose();

    private static string CallIn(string folder) => Path.Combine(folder, "lock.call");

    [LibraryImport("user32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AllowSetForegroundWindow(int process);
}
