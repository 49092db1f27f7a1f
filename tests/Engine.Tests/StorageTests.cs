using System.Diagnostics;
using System.Text;
using Windage.Engine.Scene;
using Windage.Engine.Storage;

namespace Windage.Engine.Tests;

public sealed class StorageTests : IDisposable
{
    // In memory, where there is such a place: what is tried here is not the disk.
    private readonly string folder = Directory.Exists("/dev/shm")
        ? Directory.CreateDirectory($"/dev/shm/windage-{Guid.NewGuid():N}").FullName : Directory.CreateTempSubdirectory().FullName;
    private string File => PathOf("save");

    private string PathOf(string name) => Path.Combine(folder, name);

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private static byte[] Contents(int round) => Encoding.UTF8.GetBytes($"{round}:{new string('x', 100_000)}:{round}");

    private static int RoundOf(byte[] data) => int.Parse(Encoding.UTF8.GetString(data).Split(':')[0]);

    /// <summary>Runs in a process of its own: saves twice, and dies in the second save.</summary>
    internal static int SaveAndDie(string file, string step, int round)
    {
        SafeFile.Write(file, Contents(round));
        SafeFile.Reached = reached =>
        {
            if (reached == step)
                Process.GetCurrentProcess().Kill();
        };
        SafeFile.Write(file, Contents(round + 1));
        return 0;
    }

    [Fact]
    public void AProcessKilledInAnyStepOfASaveLosesAtMostThatSave()
    {
        int round = 0;
        foreach (string step in (string[])["opened", "half written", "written", "backed up", "done"])
        {
            using Process child = Process.Start(new ProcessStartInfo("dotnet", [typeof(StorageTests).Assembly.Location, "save", File, step, $"{round}"]))!;
            child.WaitForExit();
            Assert.NotEqual(0, child.ExitCode);
            byte[]? read = SafeFile.Read(File, data => data.AsSpan().SequenceEqual(Contents(RoundOf(data))) ? null : "cut");
            Assert.Equal(step == "done" ? round + 1 : round, RoundOf(Assert.IsType<byte[]>(read)));
            round += 2;
        }
    }

    private sealed class Killed : Exception;

    [Fact]
    public void FilesThatBelongTogetherStayTogether() => Kill(2_000, seed: 1);

    [Fact, Trait("Category", "Slow")]
    public void FilesStayTogetherThroughThirtyThousandKills() => Kill(30_000, seed: 2);

    /// <summary>Deeds that change all of some files, killed at any step; at times one file is damaged before the next start.</summary>
    private void Kill(int kills, int seed)
    {
        Random random = new(seed);
        string[] names = ["first", "second", "third"];
        int count = 0, done = 0, sinceWhole = 0;
        for (int i = 0; i < kills; i++)
        {
            _ = new World(seed: 1);
            AppFolders.Data = folder;
            SaveFolder files = SaveFolder.Current;
            int[] found = new int[names.Length];
            for (int n = 0; n < names.Length; n++)
                if (files.Read(PathOf(names[n]), static data => data.Length == 4 ? null : "cut") is { } data)
                    found[n] = BitConverter.ToInt32(data);
            Assert.True(found.All(value => value == found[0]) && (found[0] == count || found[0] == count - 1), $"kill {i}: {string.Join(' ', found)} of {count}");
            done += found[0] == count ? 1 : 0;
            count = found[0] + 1;

            int steps = random.Next(1, 24);
            SafeFile.Reached = _ =>
            {
                if (--steps == 0)
                    throw new Killed();
            };
            try
            {
                foreach (string name in names)
                    files.Change(PathOf(name), () => BitConverter.GetBytes(count));
                files.FrameOver();
                sinceWhole = 0;
            }
            catch (Killed)
            {
                sinceWhole++;
            }
            SafeFile.Reached = null;
            // One more mishap is borne whenever a deed has been written to its end.
            if (sinceWhole < 2 && random.Next(3) == 0)
            {
                Damage(Directory.GetFiles(folder), random);
                sinceWhole = 2;
            }
        }
        Assert.InRange(done, kills / 4, kills * 3 / 4);
    }

    private static void Damage(string[] files, Random random)
    {
        string file = files[random.Next(files.Length)];
        byte[] data = System.IO.File.ReadAllBytes(file);
        if (data.Length > 0)
            data[random.Next(data.Length)] ^= (byte)random.Next(1, 256);
        System.IO.File.WriteAllBytes(file, random.Next(2) == 0 ? data : data[..random.Next(data.Length + 1)]);
    }

    [Fact]
    public void ADamagedFileIsSetAsideAndTheCopyBeforeItIsUsed()
    {
        SafeFile.Write(File, [1]);
        SafeFile.Write(File, [2]);
        IReadOnlyList<LogLine> lines = Log.During(() => Assert.Equal([1], SafeFile.Read(File, data => data[0] == 2 ? "it is a 2" : null)));
        Assert.Equal($"{File} is damaged and set aside: it is a 2", Assert.Single(lines).Text);
        Assert.True(System.IO.File.Exists(File + ".damaged"));
        Assert.Null(SafeFile.Read(File, _ => "bad"));
    }

    [Fact]
    public async Task ASecondGameOnTheSameFilesCallsTheFirst()
    {
        FolderLock first = FolderLock.Take(folder)!;
        Assert.Null(FolderLock.Take(folder));
        Task<bool> call = Task.Run(() => FolderLock.CallOwner(folder));
        Assert.True(SpinWait.SpinUntil(first.WasCalled, 10_000));
        Assert.True(await call);
        // It was busy for long: whoever tells the player so learns when it answers after all.
        Assert.True(FolderLock.CallOwner(folder, hasAnswered =>
        {
            Assert.False(hasAnswered());
            Assert.True(first.WasCalled() && hasAnswered());
        }));
        first.Dispose();
        using FolderLock? next = FolderLock.Take(folder);
        Assert.NotNull(next);
        Assert.False(next.WasCalled());
    }

    [Fact]
    public void PreferencesAreOnDiskSoonAfterTheyChangeAndKeepTheirKinds()
    {
        using World world = new(seed: 1) { ThrowFaults = true };
        PreferenceStore.Open(File);
        Preferences.SetInt("shots", 3);
        Preferences.SetFloat("wind", 0.1f);
        Preferences.SetText("a\tb", "line\none\\two");
        world.Run(1.1f);
        Assert.Equal((3, 0.1f, "line\none\\two", 7), Reread());
        Preferences.SetInt("shots", 4);
        world.Quit();
        world.Dispose();
        using World later = new(seed: 1);
        Assert.Equal((4, 0.1f, "line\none\\two", 7), Reread());

        (int, float, string, int) Reread()
        {
            World.Current.Share(new SaveFolder());
            PreferenceStore store = PreferenceStore.Open(File);
            return (store.Get("shots", 0), store.Get("wind", 0f), store.Get("a\tb", ""), store.Get("wind", 7));
        }
    }

    [Fact]
    public void NothingOfDamagedPreferencesIsTaken()
    {
        using World world = new(seed: 1) { ThrowFaults = true };
        System.IO.File.WriteAllText(File, "windage preferences 1\ni\tshots\t3\n???\nend\n");
        Assert.False(PreferenceStore.Open(File).Has("shots"));
    }

    [Fact]
    public void AWorldThatWasGivenNoFolderLeavesNothingBehind()
    {
        string data;
        using (new World(seed: 1))
        {
            data = AppFolders.Data;
            Assert.True(Directory.Exists(data));
        }
        Assert.False(Directory.Exists(data));
    }
}
