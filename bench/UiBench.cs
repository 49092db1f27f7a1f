/*
 * Measures the HUD in three stages that share one world and window: whole pictures with a changing
 * score, the change of the number alone, and a panel made and destroyed. The first stage keeps the
 * least interface time that DrawCounts reports, while the other two take the quickest round from
 * Best.
 */
using System.Diagnostics;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Gpu;
using Windage.Engine.Scene;
using Windage.Engine.Ui;

namespace Windage.Bench;

/// <summary>The battle's HUD: what it costs in each picture, and what a changed number and a panel opened again take.</summary>
internal static class UiBench
{
    private const int Rounds = 400;

    public static IEnumerable<Figure> Measure()
    {
        using World world = new(seed: 1);
        using GameWindow window = new(world, "Bench", (640, 1136));
        Template hud = Resources.Load<Template>("Scenes/UiHud")!;
        world.Scenes.Enter("UiHud", hud);
        Label points = world.Scenes.Find("Canvas/Hud/Score/Points")!.Require<Label>();
        int score = 10000;
        double picture = double.MaxValue;
        for (int i = 0; i < Rounds; i++)
        {
            points.SetNumber(score += 7);
            window.Step();
            window.Draw();
            picture = Math.Min(picture, DrawCounts.Interface);
        }
        yield return new Figure("ui.draws", DrawCounts.Draws, "calls", 3);
        yield return new Figure("ui.hud", picture, "ms a picture", 0.3);

        // The delegate is made here, outside the counted part, so that it adds nothing to the
        // bytes.
        Action change = () =>
        {
            points.SetNumber(score += 7);
            // Reading the count makes any layout it depends on part of the timed work.
            _ = points.LineCount;
        };
        // The result of this first run is dropped: what is compiled or allocated only once must
        // not count in the second.
        Best(change);
        long before = GC.GetAllocatedBytesForCurrentThread();
        double number = Best(change);
        long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        // Best gives milliseconds, so 0.004 becomes 4 µs.
        yield return new Figure("ui.number", number * 1000, "µs", 10);
        yield return new Figure("ui.bytes", bytes, "in all", 0);

        Template panel = Resources.Load<Template>("Scenes/UiHunts")!;
        yield return new Figure("ui.open", Best(() => panel.Instantiate().DestroyNow()), "ms", 1);
    }

    private static double Best(Action work)
    {
        double best = double.MaxValue;
        for (int i = 0; i < Rounds; i++)
        {
            long begun = Stopwatch.GetTimestamp();
            work();
            best = Math.Min(best, Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
        }
        return best;
    }
}
