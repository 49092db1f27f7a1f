using System.Diagnostics;
using System.Globalization;
using Windage.DevTools;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Bench;

/// <summary>A process of its own that opens the valley and plays for a moment: how soon it shows something, and how much memory it holds.</summary>
internal static class WindowBench
{
    public static IEnumerable<Figure> Measure()
    {
        using Process child = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(WindowBench).Assembly.Location, "--window"]) { RedirectStandardOutput = true })!;
        double[] said = [.. child.StandardOutput.ReadToEnd().Split(' ').Select(w => double.Parse(w, CultureInfo.InvariantCulture))];
        yield return new Figure("window.start", said[0], "ms", 1500);
        yield return new Figure("window.memory", said[1], "MB", 300);
    }

    public static void PlayInThisProcess()
    {
        using World world = new(seed: 1);
        using GameWindow window = new(world, "Bench", (640, 1136));
        TestScenes.Find("Field/Valley")!.Open();
        window.Step();
        window.Draw();
        double start = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
        for (int i = 0; i < 120; i++)
        {
            window.Step();
            window.Draw();
        }
        Console.Write(FormattableString.Invariant($"{start} {Environment.WorkingSet / 1048576.0}"));
    }
}
