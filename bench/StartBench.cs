/*
 * Starts the game in a new process with a fresh data folder, lets it measure itself and picks one
 * number out of the lines it prints. Start takes the quickest of four runs, Memory a single one.
 */
using System.Diagnostics;
using System.Globalization;

namespace Windage.Bench;

/// <summary>The game as a process of its own: from its start to its first picture, and what it takes of the memory.</summary>
internal static class StartBench
{
    public static IEnumerable<Figure> Start() =>
        [new("start.ms", Enumerable.Range(0, 4).Min(_ => Measure("start", "--measure", "0.5")), "ms", 1500)];

    public static IEnumerable<Figure> Memory() =>
        [new("memory.mb", Measure("memory", "--scene", "Meadow", "--size", "640x1136", "--measure", "6"), "MB", 300)];

    private static double Measure(string what, params string[] options)
    {
        string data = Directory.CreateTempSubdirectory().FullName;
        ProcessStartInfo start = new("dotnet", [typeof(DevTools.LaunchOptions).Assembly.Location, "--data", data, .. options]) { RedirectStandardOutput = true };
        using Process game = Process.Start(start)!;
        // Reading to the end comes before the wait: a child that has filled the pipe would never
        // exit.
        string text = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        Directory.Delete(data, recursive: true);
        string line = text.Split('\n').First(l => l.StartsWith(what, StringComparison.Ordinal));
        // The value is the second word, so 'start 812.5 ms' gives 812.5.
        return double.Parse(line.Split(' ')[1], CultureInfo.InvariantCulture);
    }
}
