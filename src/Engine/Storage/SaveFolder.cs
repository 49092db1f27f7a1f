using System.Security.Cryptography;
using Windage.Engine.Scene;

namespace Windage.Engine.Storage;

/// <summary>
/// The files that a player would miss. All that changes in them during a frame is one deed: it is written together when the frame is over,
/// before its picture is shown, and however the game ends, it is there whole or not at all. So who takes the price and gives the goods in the
/// same frame is safe without doing anything for it. Only what waits for a later frame has to be noted until then, as something owed.
/// </summary>
/// <remarks>
/// The file "progress" holds all the others with one digest, and is replaced at one stroke: that is the moment of the deed. The files themselves
/// and a copy of "progress" follow it. Where they disagree at the next start, "progress" is right, unless an older version of the game has
/// written a file since.
/// </remarks>
public sealed class SaveFolder : ILastPhase, IDisposable
{
    private const string Heading = "windage progress 1";

    /// <summary>Seconds to the next try while nothing can be written. The first time a virus scanner may just be looking at the file, or the game's own pictures make room.</summary>
    private const float Patience = 2, Moment = 0.2f;

    private readonly string folder = AppFolders.Data, progress;
    private readonly Dictionary<string, Func<byte[]>> changed = [];

    /// <summary>At the start: files as they were a deed earlier, and copies that are older than their files.</summary>
    private readonly Dictionary<string, byte[]> former = [], spare = [];
    private Dictionary<string, byte[]> saved = [];

    /// <summary>Files that don't hold yet what "progress" says, and what its own copy doesn't.</summary>
    private readonly HashSet<string> behind = [];
    private byte[]? uncopied;
    private float due = float.PositiveInfinity;
    private bool isFailing;

    public SaveFolder()
    {
        progress = Path.Combine(folder, "progress");
        byte[]? copy = ReadIfPossible(SafeFile.BackupOf(progress));
        byte[]? known = SafeFile.Read(progress, static data => Parse(data) is null ? "its digest doesn't fit" : null);
        saved = known is null ? [] : Parse(known)!;
        DemandAccess();
        if (known is null)
            return;
        if (!File.Exists(progress) || !known.AsSpan().SequenceEqual(copy))
            (uncopied, former, due) = (known, copy is null ? [] : Parse(copy) ?? [], 0);
        // Only older versions leave copies of these.
        if (saved.Keys.Any(name => File.Exists(SafeFile.BackupOf(PathOf(name)))))
            (spare, saved) = (saved, []);
    }

    public static SaveFolder Current => World.Current.Shared<SaveFolder>();

    /// <summary>Why the last deeds are not saved, as a player can read it; none when all is well. It is tried again until they are.</summary>
    public string? Problem { get; private set; }

    /// <summary>What this file holds, or the newest copy of it that is good. None when there is none.</summary>
    /// <param name="problemOf">Says what is wrong with the data; none when it is good.</param>
    public byte[]? Read(string path, Func<byte[], string?> problemOf)
    {
        string name = NameOf(path);
        if (changed.TryGetValue(name, out Func<byte[]>? contents) && contents() is var news && problemOf(news) is null)
            return news;
        if (saved.TryGetValue(name, out byte[]? copy) && problemOf(copy) is null)
        {
            Compare(name, copy);
            return copy;
        }
        byte[]? data = SafeFile.Read(path, problemOf) ?? (spare.TryGetValue(name, out copy) && problemOf(copy) is null ? copy : null);
        if (data is not null)
            Change(path, () => data);
        return data;
    }

    /// <summary>The file has other contents from now on. They are asked for when the frame is over.</summary>
    /// <param name="within">Seconds that this may wait for other changes, where losing it would hurt nobody.</param>
    public void Change(string path, Func<byte[]> contents, float within = 0)
    {
        changed[NameOf(path)] = contents;
        due = Math.Min(due, Time.Real + within);
    }

    public void FrameOver()
    {
        if (Time.Real >= due)
            Commit();
    }

    /// <summary>Writes what has changed. This ends the deed: only for moments after which no frame may come, such as a pause.</summary>
    public void Commit()
    {
        due = float.PositiveInfinity;
        try
        {
            // What an earlier deed has left open comes first, so that nothing is ever two deeds behind.
            BringUpToDate();
            Dictionary<string, byte[]> news = [];
            foreach (var (name, contents) in changed)
                if (contents() is var now && !(saved.TryGetValue(name, out byte[]? before) && before.AsSpan().SequenceEqual(now)))
                    news.Add(name, now);
            if (news.Count > 0)
            {
                string[] names = [.. news.Keys];
                foreach (var (name, old) in saved)
                    news.TryAdd(name, old);
                byte[] data = ToBytes(news);
                SafeFile.Replace(progress, data, flush: true);
                (saved, uncopied) = (news, data);
                behind.UnionWith(names);
            }
            changed.Clear();
            BringUpToDate();
            (isFailing, Problem) = (false, null);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (Problem is null)
                Log.Error($"the player's progress could not be saved: {e.Message}");
            if (IsFull(e))
                MakeRoom();
            Problem = !isFailing ? null : IsFull(e) ? "The disk is full: please make room." : "The game's folder can't be written.";
            due = Time.Real + (isFailing ? Patience : Moment);
            isFailing = true;
        }
    }

    /// <summary>The last chance, so it is taken more than once.</summary>
    public void Dispose()
    {
        for (int tries = 5; due < float.PositiveInfinity && tries > 0; tries--)
        {
            Commit();
            if (isFailing)
                Thread.Sleep((int)(Moment * 1000));
        }
    }

    /// <summary>An <see cref="UnauthorizedAccessException"/> for a file that this user may not read and that has no copy: better no game than one that takes him for a new player.</summary>
    private void DemandAccess()
    {
        foreach (string path in Directory.EnumerateFiles(folder))
            try
            {
                if (!saved.ContainsKey(NameOf(path)))
                    File.OpenRead(path).Dispose();
            }
            catch (IOException)
            {
                // In use, which is none of our business here.
            }
    }

    private void BringUpToDate()
    {
        foreach (string name in behind.ToArray())
        {
            SafeFile.Replace(PathOf(name), saved[name]);
            File.Delete(SafeFile.BackupOf(PathOf(name)));
            behind.Remove(name);
        }
        if (uncopied is null)
            return;
        if (!File.Exists(progress))
            SafeFile.Replace(progress, uncopied, flush: true);
        SafeFile.Replace(SafeFile.BackupOf(progress), uncopied);
        uncopied = null;
    }

    /// <summary>A file that differs from "progress" gives way to it.</summary>
    private void Compare(string name, byte[] right)
    {
        byte[]? own = ReadIfPossible(PathOf(name));
        if (own is not null && own.AsSpan().SequenceEqual(right))
            return;
        behind.Add(name);
        due = Time.Real;
        // A game that was killed leaves it one deed behind. Anything else was damaged, or brought here by hand.
        if (own is not null && !(former.TryGetValue(name, out byte[]? before) && own.AsSpan().SequenceEqual(before)))
            SafeFile.SetAside(PathOf(name), "it is not as it was saved; its copy is used");
    }

    private string NameOf(string path) => Path.GetRelativePath(folder, path);

    private string PathOf(string name) => Path.Combine(folder, name);

    // Each system has its own numbers for a full disk and for a share of it that is used up.
    private static bool IsFull(Exception e) => e is IOException && (e.HResult & 0xFFFF) is 28 or 39 or 69 or 112 or 122;

    private static void MakeRoom()
    {
        try
        {
            Directory.Delete(AppFolders.Pictures, recursive: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Those in use may stay.
        }
    }

    private static byte[]? ReadIfPossible(string path)
    {
        try
        {
            return File.Exists(path) ? File.ReadAllBytes(path) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static byte[] ToBytes(Dictionary<string, byte[]> files)
    {
        using MemoryStream bytes = new();
        using BinaryWriter writer = new(bytes);
        writer.Write(Heading);
        writer.Write(files.Count);
        foreach (var (name, data) in files)
        {
            writer.Write(name);
            writer.Write(data.Length);
            writer.Write(data);
        }
        writer.Write(MD5.HashData(bytes.GetBuffer().AsSpan(0, (int)bytes.Length)));
        return bytes.ToArray();
    }

    /// <summary>None when the bytes are not as they were written.</summary>
    private static Dictionary<string, byte[]>? Parse(byte[] data)
    {
        int length = data.Length - MD5.HashSizeInBytes;
        if (length < 0 || !MD5.HashData(data.AsSpan(0, length)).AsSpan().SequenceEqual(data.AsSpan(length)))
            return null;
        using BinaryReader reader = new(new MemoryStream(data, 0, length));
        if (reader.ReadString() != Heading)
            return null;
        Dictionary<string, byte[]> files = [];
        for (int left = reader.ReadInt32(); left > 0; left--)
            files.Add(reader.ReadString(), reader.ReadBytes(reader.ReadInt32()));
        return files;
    }
}
