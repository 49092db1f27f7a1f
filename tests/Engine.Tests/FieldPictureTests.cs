using Windage.Engine.Assets;
using Windage.Engine.Rendering.Fields;
using Windage.Engine.Scene;
using Windage.Engine.Storage;

namespace Windage.Engine.Tests;

[Collection("cache folder")]
public sealed class FieldPictureTests : IDisposable
{
    private readonly World world = new(seed: 1) { ThrowFaults = true };
    private readonly string usual = AppFolders.Cache;
    private readonly List<string> folders = [];

    public void Dispose()
    {
        AppFolders.Cache = usual;
        foreach (string folder in folders)
            Directory.Delete(folder, recursive: true);
        world.Dispose();
    }

    [Fact]
    [Trait("Category", "Slow")]
    public void APictureIsComputedOnceAndAgainWhenItsFileIsDamagedOrGone()
    {
        Landscape land = Resources.Load<Landscape>("Harbour")!;
        FileInfo made = Finish(land, Use(null));
        byte[] picture = File.ReadAllBytes(made.FullName);

        string second = Use(made), kept = Path.Combine(second, "fields", made.Name);
        DateTime written = File.GetLastWriteTimeUtc(kept);
        Assert.Equal(written, Finish(land, second).LastWriteTimeUtc);

        string third = Use(made);
        using (FileStream file = File.OpenWrite(Path.Combine(third, "fields", made.Name)))
        {
            // Among the list of its parts: their places and lengths.
            file.Position = file.Length - 200;
            file.Write([255, 255, 255, 127]);
        }
        FileInfo mended = Finish(land, third);
        Assert.Equal(picture, File.ReadAllBytes(mended.FullName));

        // It made room for others while the game went on, or another field's came to lie in its place.
        mended.Delete();
        Assert.Equal(picture, File.ReadAllBytes(Finish(land, third).FullName));
        string other = Finish(Resources.Load<Landscape>("Cemetery")!, Use(null)).FullName;
        AppFolders.Cache = third;
        File.Copy(other, mended.FullName, overwrite: true);
        Assert.Equal(picture, File.ReadAllBytes(Finish(land, third).FullName));
    }

    [Fact]
    public void WhereTheCacheCantBeMadeAnotherPlaceIsFound()
    {
        string file = Path.Combine(Use(null), "file");
        File.WriteAllText(file, "");
        AppFolders.Cache = Path.Combine(file, "cache");
        Assert.True(Directory.Exists(AppFolders.Cache));
    }

    [Fact]
    public void PicturesMakeRoomForAPlayersProgressWhenTheDiskIsFull()
    {
        // Other systems have no file that is always full.
        if (!OperatingSystem.IsLinux())
            return;
        Use(null);
        string picture = Path.Combine(Directory.CreateDirectory(AppFolders.Pictures).FullName, "Harbour.field"), player = Path.Combine(AppFolders.Data, "player.bin"), fresh = Path.Combine(AppFolders.Data, "progress.new");
        File.WriteAllText(picture, "");
        File.CreateSymbolicLink(fresh, "/dev/full");
        SaveFolder.Current.Change(player, static () => [1]);
        world.Step();
        Assert.Equal((false, null), (File.Exists(picture), SaveFolder.Current.Problem));
        world.Run(0.5f);
        Assert.StartsWith("The disk is full", SaveFolder.Current.Problem);
        File.Delete(fresh);
        world.Run(3);
        Assert.Equal([1], File.ReadAllBytes(player));
        Assert.Null(SaveFolder.Current.Problem);
    }

    /// <summary>A new cache folder, with a copy of that file in it.</summary>
    private string Use(FileInfo? picture)
    {
        string folder = Directory.CreateTempSubdirectory("windage-fields-").FullName;
        folders.Add(folder);
        AppFolders.Cache = folder;
        if (picture is not null)
            picture.CopyTo(Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "fields")).FullName, picture.Name));
        return folder;
    }

    private static FileInfo Finish(Landscape land, string folder)
    {
        FieldLoad load = FieldLoad.Of(land);
        while (!load.IsDone)
            Thread.Sleep(5);
        Assert.Equal(1, load.Progress);
        return Assert.Single(new DirectoryInfo(Path.Combine(folder, "fields")).GetFiles());
    }
}
