using System.Collections;
using System.IO.Compression;

namespace Windage.Services.Loading;

/// <summary>
/// Installs the configuration that comes with the program into the player's folder, when there is none yet or a different one.
/// </summary>
public sealed class CopyOnInstall
{
    private const string VersionKey = "APP_VERSION";

    /// <summary>The archive as shipped, and its copy that shows what is installed.</summary>
    public string Archive { get; init; } = Path.Combine(DeviceInfo.StreamingPath, TableWriter.ArchiveName);

    /// <summary>The tables that belong to the player's group of features.</summary>
    public static int Variant => StateLinks.Instance.Switches switch { { overwriteCfg: true } => 1, { IsV2: true } => 2, _ => 0 };

    /// <summary>Who comes into another group gets its tables.</summary>
    private static string Wanted => Variant == 0 ? Global.Version : $"{Global.Version} v{Variant}";

    private static string Installed => DeviceInfo.PersisitFullPath(TableWriter.ArchiveName);

    /// <summary>A routine. What is there already stays in use when the archive can't be read.</summary>
    /// <param name="again">Installs whatever is there: it proved to be damaged.</param>
    /// <param name="failed">Gets a reason that a player can read.</param>
    public IEnumerator ApplicationOn(Action finished, Action<string> failed, bool again = false)
    {
        DataCore.Instance.abVer.kindOfVersion = Variant;
        if (!again && IsInstalled())
        {
            finished();
            yield break;
        }
        // Should this be broken off, the next start begins anew.
        Preferences.Remove(VersionKey);
        Preferences.Save();
        yield return null;
        if (Install() is { } problem)
            failed(problem);
        else
            finished();
    }

    private bool IsInstalled()
    {
        if (Preferences.GetText(VersionKey) != Wanted || !File.Exists(Path.Combine(DataManager.DefaultPath, DataManager.FileName)))
            return false;
        try
        {
            // A build of the same version may bring other tables.
            return !File.Exists(Archive) || File.Exists(Installed) && File.ReadAllBytes(Archive).AsSpan().SequenceEqual(File.ReadAllBytes(Installed));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return true;
        }
    }

    /// <summary>None when all went well.</summary>
    private string? Install()
    {
        try
        {
            if (!File.Exists(Archive))
            {
                if (!DataManager.HasSources)
                    return $"A part of the game is missing. Install the game again.\n{Archive}";
                Log.Info($"nothing is installed: there is no '{Archive}', and the tables are built from their sources");
                return null;
            }
            if (!UnZipClass.UnZip(Archive, DeviceInfo.PersistRootPath))
            {
                UseWithoutInstall();
                return $"Some of the game's files could not be written to {DeviceInfo.PersistRootPath}.";
            }
            DataCore.Instance.abVer.overWriteCfg();
            KeepCopy();
            Preferences.SetText(VersionKey, Wanted);
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error($"install of '{Archive}': {e.Message}");
            return $"The game's own files are damaged or can't be read. Install the game again.\n{e.Message}";
        }
    }

    /// <summary>Its bytes alone: a game that was installed read-only would hand that on, and its next version could not write here.</summary>
    private void KeepCopy()
    {
        if (File.Exists(Installed))
            File.SetAttributes(Installed, FileAttributes.Normal);
        File.WriteAllBytes(Installed, File.ReadAllBytes(Archive));
    }

    /// <summary>On a full disk one plays all the same; the next start tries to install again.</summary>
    private void UseWithoutInstall()
    {
        using ZipArchive zip = ZipFile.OpenRead(Archive);
        if ((zip.GetEntry(TableWriter.EntryOf(Variant)) ?? zip.GetEntry(TableWriter.EntryOf(0))) is not { } entry)
            return;
        using Stream from = entry.Open();
        using MemoryStream tables = new();
        from.CopyTo(tables);
        DataManager.Instance.UseUnwritten(tables.ToArray());
    }
}
