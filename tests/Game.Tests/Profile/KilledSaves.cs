using System.Diagnostics;

namespace Windage.Tests.Profile;

/// <summary>A player whose game is killed while it saves loses nothing but the change under way.</summary>
public sealed class KilledSaves : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("windage-killed-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Runs in a process of its own. Tells each change that was saved; at its fifth it dies in the given step, if there is one.</summary>
    internal static int PlayUntilKilled(string folder, string step)
    {
        using World world = Open(folder);
        int begin = Player.instance.dollars;
        for (int gold = begin + 1; ; gold++)
        {
            if (gold == begin + 5)
                SafeFile.Reached = reached =>
                {
                    if (reached == step)
                        Process.GetCurrentProcess().Kill();
                };
            Player.instance.AddLevelItem(1, 1);
            Player.instance.SetDollars(gold, "test");
            using ManualResetEventSlim saved = new();
            PlayerProxy.Instance.maxlevel = gold;
            PlayerProxy.Instance.asyncSave(saved.Set);
            saved.Wait();
            Console.WriteLine(gold);
        }
    }

    private static World Open(string folder)
    {
        World world = new(seed: 1);
        AppFolders.Data = folder;
        DataManager.Instance.InitData();
        return world;
    }

    [Fact]
    public void KilledAfterEachStepAndAtRandom()
    {
        int gold = 0;
        foreach (string step in (string[])["opened", "half written", "written", "backed up", "done"])
            gold = PlayAndKill(gold, step, changes: int.MaxValue);
        Random random = new(3);
        for (int i = 0; i < 3; i++)
            gold = PlayAndKill(gold, "", changes: random.Next(1, 60));
    }

    [Fact, Trait("Category", "Slow")]
    public void KilledAThousandTimes()
    {
        Random random = new(4);
        int gold = 0;
        for (int i = 0; i < 1000; i++)
            gold = PlayAndKill(gold, "", changes: random.Next(0, 30));
    }

    /// <summary>Lets a game play on until it dies, or kills it after so many changes, and looks at what is left.</summary>
    private int PlayAndKill(int before, string step, int changes)
    {
        using Process game = Process.Start(new ProcessStartInfo("dotnet", [typeof(KilledSaves).Assembly.Location, "play", folder, step]) { RedirectStandardOutput = true })!;
        int told = before;
        for (; changes > 0 && game.StandardOutput.ReadLine() is { } line; changes--)
            told = int.Parse(line);
        game.Kill();
        while (game.StandardOutput.ReadLine() is { } line)
            told = int.Parse(line);
        game.WaitForExit();

        using World world = Open(folder);
        int gold = Player.instance.dollars;
        Assert.InRange(gold, told, told + 1);
        Assert.InRange(Player.instance.GetLevelItemCountByID(1), gold, gold + 1);
        Assert.InRange(PlayerProxy.Instance.maxlevel, told, gold);
        Assert.True(Player.instance.IsWeaponOwn(34));
        Assert.Empty(Directory.GetFiles(folder, "*.damaged"));
        // The next round begins with all counts alike.
        Player.instance.AddLevelItem(1, gold - Player.instance.GetLevelItemCountByID(1));
        PlayerProxy.Instance.maxlevel = gold;
        PlayerProxy.Instance.asyncSave();
        AsyncTask.Instance.Finish();
        return gold;
    }
}
