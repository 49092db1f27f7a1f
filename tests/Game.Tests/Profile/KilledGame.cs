/*
 * Starts this assembly as a second process, kills it after a random pause and checks that the
 * folder holds at least what the process last reported. The child raises one number in the
 * profile, the level record and the preferences alike, steps a frame and only then prints it. The
 * parent opens the same folder afterwards and compares the three. The folder is kept between the
 * rounds, so each child counts on from where the last was killed.
 */
using System.Diagnostics;

namespace Windage.Tests.Profile;

/// <summary>The same by real processes, which are killed at any moment.</summary>
public sealed class KilledGame : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("windage-killed-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Runs in a process of its own: adds one to each of several things in every frame, and tells how far that has got.</summary>
    internal static int PlayUntilKilled(string folder)
    {
        using World world = Open(folder);
        // Nobody may be left to kill it.
        Stopwatch life = Stopwatch.StartNew();
        // Count() also compares the three stores at the child's own start, so a torn save fails
        // there as well.
        for (int count = Count(); life.Elapsed.TotalSeconds < 20;)
        {
            count++;
            Player.instance.SetDollars(count, "test");
            PlayerProxy.Instance.maxlevel = count;
            PlayerProxy.Instance.asyncSave();
            Preferences.SetInt("count", count);
            world.Step();
            // Printed after the step, because a printed number is a promise that it is saved.
            Console.WriteLine(count);
        }
        return 0;
    }

    private static World Open(string folder)
    {
        World world = new(seed: 1);
        AppFolders.Data = folder;
        PreferenceStore.Open(Path.Combine(folder, "preferences"));
        DataManager.Instance.InitData();
        return world;
    }

    private static int Count()
    {
        int count = Player.instance.dollars;
        Assert.Equal((count, count), (PlayerProxy.Instance.maxlevel, Preferences.GetInt("count")));
        return count;
    }

    [Fact]
    public void WhatAPictureHasShownIsSaved()
    {
        Random random = new(3);
        for (int i = 0; i < 3; i++)
        {
            using Process game = Process.Start(new ProcessStartInfo("dotnet", [typeof(KilledGame).Assembly.Location, "play", folder]) { RedirectStandardOutput = true })!;
            int told = int.Parse(game.StandardOutput.ReadLine()!);
            Thread.Sleep(random.Next(100));
            game.Kill();
            // The pipe still holds lines written before the kill; the last one is what counts.
            while (game.StandardOutput.ReadLine() is { Length: > 0 } line)
                told = int.Parse(line);
            game.WaitForExit();
            using World world = Open(folder);
            // A kill between the step and the printing leaves one more than was told: after 41 the
            // folder may hold 41 or 42.
            Assert.InRange(Count(), told, told + 1);
            Assert.Empty(Directory.GetFiles(folder, "*.damaged"));
        }
    }
}
