using System.Collections;
using Windage.Engine.Assets;

namespace Windage.Config;

/// <summary>Loads the tables once at start and holds them for everybody.</summary>
public sealed class DataManager
{
    public const string FileName = "TableData.bin";

    public static DataManager Instance => World.Current.Shared<DataManager>();

    public static string DefaultPath => Path.Combine(DeviceInfo.PersistRootPath, "ReadWritePath", "Config");

    /// <summary>All tables; empty ones until they are loaded.</summary>
    public TableData csvData { get; set; } = new();

    public bool IsLoaded { get; private set; }

    /// <summary>0 to 1 while the start-up load runs.</summary>
    public float downloadProgress { get; private set; }

    /// <summary>Loads at once; errors reach the caller.</summary>
    public void InitData()
    {
        TakeOverSources();
        csvData = LoadDataByFile(FileName);
        IsLoaded = true;
    }

    public static TableData LoadDataByFile(string fileName) => TableReader.Read(File.ReadAllBytes(Path.Combine(DefaultPath, fileName)));

    // Where the tables' sources lie beside the game, as while it is being made, a change in them counts from the next start on.
    private static void TakeOverSources()
    {
        if (Resources.Content.Find("tables/Level.csv") is not { } level)
            return;
        string folder = Path.GetDirectoryName(level)!, file = Path.Combine(DefaultPath, FileName);
        if (File.Exists(file) && File.ReadAllBytes(file) is var known && known.AsSpan().EndsWith(TableSources.DigestOf(folder)) && TableReader.IsWhole(known))
            return;
        byte[] tables = TableWriter.Build(folder, out IReadOnlyList<ContentException> mistakes);
        if (mistakes.Count > 0)
            throw new InvalidDataException(mistakes[0].Message);
        Directory.CreateDirectory(DefaultPath);
        SafeFile.Write(file, tables);
    }

    /// <summary>The load at start, a routine. Exactly one of the two is called: the second gets a reason that a player can read.</summary>
    public IEnumerator GetTableData(Action? done, Action<string>? failed = null)
    {
        downloadProgress = 0;
        yield return null;
        string? problem = null;
        try
        {
            InitData();
        }
        catch (InvalidDataException e)
        {
            Log.Error("combine file crack!");
            problem = $"The game's table file is damaged: {e.Message}.";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            problem = $"The game's table file can't be read: {e.Message}";
        }
        if (problem is not null)
        {
            Log.Error("Datamanager GetTableData:" + problem);
            failed?.Invoke(problem);
            yield break;
        }
        downloadProgress = 1;
        done?.Invoke();
    }
}
