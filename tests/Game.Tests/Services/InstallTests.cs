/*
 * Checks how CopyOnInstall unpacks the archive of tables into the game's folders, and when it does
 * so again. Pack writes an archive with chosen entries, and Install runs the routine for five
 * steps and returns the reported problem, or null on success. The tests then read the installed
 * files. Most call Install several times, because what one run leaves behind decides what the next
 * one does.
 */
using System.IO.Compression;

namespace Windage.Tests.Services;

public sealed class InstallTests : GameTest
{
    private readonly string folder = Directory.CreateTempSubdirectory("windage-install-").FullName;

    private string Archive => Path.Combine(folder, "files.zip");
    private static string Tables => Path.Combine(DataManager.DefaultPath, DataManager.FileName);

    /// <summary>
    /// The base class finishes first, so the game is shut down before the folder with its archive
    /// is deleted.
    /// </summary>
    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private void Pack(params (string Name, string Text)[] entries)
    {
        // Create mode refuses an existing file, so a second Pack must clear the first archive
        // away. Deleting a file that isn't there does no harm.
        File.Delete(Archive);
        using ZipArchive zip = ZipFile.Open(Archive, ZipArchiveMode.Create);
        foreach (var (name, text) in entries)
        {
            using StreamWriter writer = new(zip.CreateEntry(name).Open());
            writer.Write(text);
        }
    }

    /// <summary>None when it went well.</summary>
    private string? Install(bool again = false)
    {
        // Stays in place if neither callback is called within the five steps, so an unfinished
        // install can't pass for a good one.
        string? problem = "neither";
        World.Routines.Start(new CopyOnInstall { Archive = Archive }.ApplicationOn(() => problem = null, reason => problem = reason, again));
        World.Step(5);
        return problem;
    }

    [Fact]
    public void FilesAreInstalledOnceAndAgainWhenTheyAreOthersOrMissing()
    {
        Pack(("ReadWritePath/Config/", ""), ("ReadWritePath/Config/TableData.bin", "one"));
        Assert.Null(Install());
        Assert.Equal("one", File.ReadAllText(Tables));

        // Changes the installed file while the archive stays the same: a plain install must leave
        // it alone, and only one with again set restores it.
        File.WriteAllText(Tables, "mine");
        Assert.Null(Install());
        Assert.Equal("mine", File.ReadAllText(Tables));
        Assert.Null(Install(again: true));
        Assert.Equal("one", File.ReadAllText(Tables));

        File.Delete(Tables);
        Assert.Null(Install());
        Assert.Equal("one", File.ReadAllText(Tables));

        Pack(("ReadWritePath/Config/TableData.bin", "two"));
        Assert.Null(Install());
        Assert.Equal("two", File.ReadAllText(Tables));
    }

    /// <summary>As a program that was put where only an administrator may write.</summary>
    [Fact]
    public void AReadOnlyArchiveIsReplacedByTheNextVersions()
    {
        Pack(("ReadWritePath/Config/TableData.bin", "one"));
        File.SetAttributes(Archive, FileAttributes.ReadOnly);
        Assert.Null(Install());
        // The copy kept under ArchiveName must not inherit the read-only mark, or the next version
        // could not be written over it.
        Assert.False(File.GetAttributes(DeviceInfo.PersisitFullPath(TableWriter.ArchiveName)).HasFlag(FileAttributes.ReadOnly));
        // Lifts the mark so that Dispose can delete the folder.
        File.SetAttributes(Archive, FileAttributes.Normal);
    }

    [Fact]
    public void AFailedInstallIsReportedAndTriedAgainAtTheNextStart()
    {
        // The first entry points outside the data folder. It is not written and the install
        // reports a problem, but the entry after it is still installed.
        Pack(("../escaped.txt", "out"), ("ReadWritePath/Config/TableData.bin", "one"));
        Assert.NotNull(Install());
        Assert.False(File.Exists(Path.Combine(AppFolders.Data, "../escaped.txt")));
        Assert.Equal("one", File.ReadAllText(Tables));
        // The same archive fails again rather than being skipped, so a failed run isn't remembered
        // as done.
        Assert.NotNull(Install());

        File.WriteAllText(Archive, "no archive at all");
        Assert.NotNull(Install());

        Pack(("ReadWritePath/Config/TableData.bin", "two"));
        Assert.Null(Install());
        Assert.Equal("two", File.ReadAllText(Tables));
    }

    [Fact]
    public void ADamagedArchiveLeavesGoodTablesAlone()
    {
        Pack(("ReadWritePath/Config/TableData.bin", "one"));
        Assert.Null(Install());
        // The sixty equal letters make the entry compress, so a changed bit upsets the unpacking
        // itself.
        Pack(("ReadWritePath/Config/TableData.bin", new string('x', 60) + "two"), ("ReadWritePath/Config/other", "fine"));
        byte[] bytes = File.ReadAllBytes(Archive);
        // Finds the name in the first entry's header, directly ahead of its packed bytes; three
        // bytes further on lies inside the data, where one bit is flipped.
        int name = bytes.AsSpan().IndexOf("TableData.bin"u8);
        bytes[name + "TableData.bin".Length + 3] ^= 0x10;
        File.WriteAllBytes(Archive, bytes);
        Assert.NotNull(Install());
        // The damaged table doesn't replace the good one, while the sound entry beside it still
        // arrives.
        Assert.Equal(("one", "fine"), (File.ReadAllText(Tables), File.ReadAllText(Path.Combine(DataManager.DefaultPath, "other"))));
    }

    [Fact]
    public void WhereNothingCanBeWrittenTheGameBeginsWithTheArchivesOwnTables()
    {
        TableWriter.Pack(Archive, (0, TableWriter.Write(new TableData().All)));
        // A folder in the place of the file can't be written, whoever asks.
        Directory.CreateDirectory(Tables + ".new");
        File.Delete(Tables);
        Assert.NotNull(Install());
        string? problem = "neither";
        // With no table file on disk, loading must still succeed by reading the tables from the
        // archive.
        World.Routines.Start(DataManager.Instance.GetTableData(() => problem = null, reason => problem = reason));
        World.Step(5);
        Assert.Null(problem);
        Assert.False(File.Exists(Tables));
    }

    [Fact]
    public void AVariantReplacesOnlyTheFilesItHasAndOnlyInItsGroup()
    {
        Pack(("ReadWritePath/Config/TableData.bin", "usual"), ("ReadWritePath/Config/other", "usual"), ("ReadWritePath/v2/TableData.bin", "special"));
        ISwitches first = StateLinks.Instance.Switches;
        Assert.Null(Install());
        StateLinks.Instance.Switches = new Second();
        // The archive is unchanged here; the switch to the other group alone must cause a new
        // install. The variant has no file called other, so the usual one stays.
        Assert.Null(Install());
        Assert.Equal(("special", "usual"), (File.ReadAllText(Tables), File.ReadAllText(Path.Combine(DataManager.DefaultPath, "other"))));
        StateLinks.Instance.Switches = first;
        Assert.Null(Install());
        // Leaving the group brings the usual table back, again from the same archive.
        Assert.Equal("usual", File.ReadAllText(Tables));
    }

    private sealed class Second : ISwitches
    {
        public bool IsV2 => true;
    }

    [Fact]
    public void AFolderCanBeLeftOutOfTheNames()
    {
        Pack(("ReadWritePath/Config/a", "x"));
        // The third argument is taken off the front of each name, so ReadWritePath/Config/a lands
        // in Config/a below the target.
        Assert.True(UnZipClass.UnZip(Archive, folder, "ReadWritePath"));
        Assert.Equal("x", File.ReadAllText(Path.Combine(folder, "Config/a")));
    }
}
