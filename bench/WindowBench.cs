using System.Diagnostics;
using System.Globalization;
using Windage.DevTools;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Fields;
using Windage.Engine.Scene;

namespace Windage.Bench;

/// <summary>Processes of their own: how soon one shows the valley, how much memory it holds after a moment, and how much another after a level in each field.</summary>
internal static class WindowBench
{
    public static IEnumerable<Figure> Measure()
    {
        double[] said = Ask("--window");
        yield return new Figure("window.start", said[0], "ms", 1500);
        yield return new Figure("window.memory", said[1], "MB", 300);
        yield return new Figure("window.levels", Ask("--levels")[0], "MB", 350);
    }

    private static double[] Ask(string what)
    {
        using Process child = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(WindowBench).Assembly.Location, what]) { RedirectStandardOutput = true })!;
        return [.. child.StandardOutput.ReadToEnd().Split('\n')[^1].Split(' ').Select(w => double.Parse(w, CultureInfo.InvariantCulture))];
    }

    public static void PlayInThisProcess()
    {
        using World world = new(seed: 1);
        using GameWindow window = new(world, "Bench", (640, 1136));
        TestScenes.Find("Field/Valley")!.Open();
        window.Step();
        window.Draw();
        double start = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
        // On a new machine the valley is still being computed, which takes memory of its own for a second.
        FieldLoad valley = FieldLoad.Of(world.Scenes.FindComponent<Field>()!.Landscape);
        while (!valley.IsDone)
            Thread.Sleep(1);
        for (int i = 0; i < 120; i++)
        {
            window.Step();
            window.Draw();
        }
        Console.Write(FormattableString.Invariant($"{start} {Environment.WorkingSet / 1048576.0}"));
    }
}
