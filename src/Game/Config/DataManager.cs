using System.Collections;

namespace Windage.Config;

/// <summary>Loads the tables once at start and holds them for everybody.</summary>
public sealed class DataManager
{
    public const string FileName = "TableData.bin";

    /// <summary>The share of the progress that reading the file takes; the rest is for making its rows.</summary>
    public const float downloadPercent = 0.9f;

    private const int BytesPerFrame = 1 << 20;

    /// <summary>Tables for which the player's folder has no room: they last as long as the game is open.</summary>
    private byte[]? unwritten;

    public static DataManager Instance => World.Current.Shared<DataManager>();

    public static string DefaultPath => Path.Combine(DeviceInfo.PersistRootPath, "ReadWritePath", "Config");

    /// <summary>All tables; empty ones until they are loaded.</summary>
    public TableData csvData { get; set; } = new();

    /// <summary>Which variant of the tables this player has; 0 is the usual one. Chosen before they are loaded.</summary>
    public int Variant { get; set; }

    public bool IsLoaded { get; private set; }

    /// <summary>Only where the game is made.</summary>
    public static bool HasSources => SourceOfLevels is not null;

    private static string? SourceOfLevels => Resources.Content.Find("tables/Level.csv");

    /// <summary>0 to 1 while the start-up load runs.</summary>
    public float downloadProgress { get; private set; }

    /// <summary>Loads at once; errors reach the caller.</summary>
    public void InitData()
    {
        TakeOverSources();
        csvData = unwritten is null ? LoadDataByFile(FileName) : Stream2Config(unwritten);
        IsLoaded = true;
    }

    /// <summary>Plays with these tables though they can't be written anywhere, unless they are damaged.</summary>
    public void UseUnwritten(byte[] tables) => unwritten = TableReader.IsWhole(tables) ? tables : null;

    public static TableData LoadDataByFile(string fileName) => Stream2Config(File.ReadAllBytes(Path.Combine(DefaultPath, fileName)));

    /// <summary>The tables of a whole file; a bad one is an <see cref="InvalidDataException"/>.</summary>
    public static TableData Stream2Config(ReadOnlySpan<byte> file)
    {
        try
        {
            return TableData.Deserialize(file);
        }
        catch (InvalidDataException)
        {
            Log.Error("combine file crack!");
            throw;
        }
    }

    // During development, when the tables' sources are there, a change in them takes effect at the next start.
    private void TakeOverSources()
    {
        if (SourceOfLevels is not { } level)
            return;
        string folder = Path.GetDirectoryName(level)!, file = Path.Combine(DefaultPath, FileName);
        if (File.Exists(file) && File.ReadAllBytes(file) is var known && known.AsSpan().EndsWith(TableSources.DigestOf(folder, Variant)) && TableReader.IsWhole(known))
            return;
        byte[] tables = TableWriter.Build(folder, out IReadOnlyList<ContentException> mistakes, Variant);
        if (mistakes.Count > 0)
            throw new InvalidDataException(mistakes[0].Message);
        try
        {
            Directory.CreateDirectory(DefaultPath);
            SafeFile.Write(file, tables);
            unwritten = null;
        }
        // A folder in the file's place is no lack of room: somebody has to take it away.
        catch (Exception e) when (e is IOException or UnauthorizedAccessException && !Directory.Exists(file))
        {
            Log.Error($"the tables are used without being written: {e.Message}");
            UseUnwritten(tables);
        }
    }

    /// <summary>The load at start, a routine. Exactly one of the two is called: the second gets a reason that a player can read.</summary>
    public IEnumerator GetTableData(Action? done, Action<string>? failed = null)
    {
        downloadProgress = 0;
        yield return null;
        byte[] file = [];
        FileStream? stream = null;
        string? problem = ProblemOf(() =>
        {
            TakeOverSources();
            if (unwritten is not null)
            {
                file = unwritten;
                return;
            }
            stream = File.OpenRead(Path.Combine(DefaultPath, FileName));
            file = new byte[stream.Length];
        });
        using (stream)
            for (int at = 0; problem is null && stream is not null && at < file.Length;)
            {
                int length = Math.Min(BytesPerFrame, file.Length - at);
                problem = ProblemOf(() => stream.ReadExactly(file, at, length));
                at += length;
                downloadProgress = downloadPercent * at / file.Length;
                if (at < file.Length)
                    yield return null;
            }
        problem ??= ProblemOf(() => csvData = Stream2Config(file));
        if (problem is not null)
        {
            Log.Error("Datamanager GetTableData:" + problem);
            failed?.Invoke(problem);
            yield break;
        }
        IsLoaded = true;
        downloadProgress = 1;
        done?.Invoke();
    }

    private static string? ProblemOf(Action step)
    {
        try
        {
            step();
            return null;
        }
        catch (InvalidDataException e)
        {
            return $"The game's table file is damaged: {e.Message}.";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return $"The game's table file can't be read: {e.Message}";
        }
    }
}
