using System.Diagnostics;
using Windage.DevTools;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;

namespace Windage.Bench;

/// <summary>How many pictures a second a whole scene makes when nothing holds it back: a tick and a picture in turn.</summary>
internal static class SceneBench
{
    private const int Pictures = 90, WarmUp = 120;

    public static IEnumerable<Figure> Meadow()
    {
        using Stage stage = new("Scene/Meadow");
        double middle = stage.Speed(QualityClass.MiddleLow), high = stage.Speed(QualityClass.High);
        yield return new Figure("meadow.fps", middle, "a second", 60, MoreIsBetter: true) { Ratio = stage.BesidePlain(QualityClass.MiddleLow) };
        // The best class smooths the whole picture and takes shadows from the sun: a plain program has no such passes to stand beside.
        yield return new Figure("meadow.high.fps", high, "a second", 25, MoreIsBetter: true);
    }

    /// <summary>From nothing to the first picture of a field that was played before.</summary>
    public static IEnumerable<Figure> Field()
    {
        using Stage stage = new("Field/Valley");
        double quickest = double.PositiveInfinity;
        for (int i = 0; i < 5; i++)
        {
            stage.Leave();
            long before = Stopwatch.GetTimestamp();
            stage.Enter("Field/Valley");
            quickest = Math.Min(quickest, Stopwatch.GetElapsedTime(before).TotalMilliseconds);
        }
        yield return new Figure("field.ms", quickest, "ms", 500);
    }

    private sealed class Stage : IDisposable
    {
        private readonly World world = new(seed: 1);
        private readonly GameWindow window;

        public Stage(string scene)
        {
            window = new GameWindow(world, "Bench", (640, 1136));
            Enter(scene);
            for (int i = 0; i < 30; i++)
                Enter(null);
        }

        /// <summary>Opens a scene, or goes on with the present one, up to the next picture.</summary>
        public void Enter(string? scene)
        {
            if (scene is not null)
                TestScenes.Find(scene)!.Open();
            window.Step();
            Resources.FinishLoads();
            window.Draw();
        }

        /// <summary>Leaves nothing in memory.</summary>
        public void Leave()
        {
            world.Scenes.Enter("", null);
            Resources.Forget();
            window.Step();
            window.Draw();
        }

        /// <summary>By the quickest quarter of the pictures: on a shared machine the others tell of its other work.</summary>
        public double Speed(QualityClass quality)
        {
            Quality.Class = quality;
            List<double> times = [];
            for (int i = -WarmUp; i < Pictures; i++)
            {
                long before = Stopwatch.GetTimestamp();
                window.Step();
                window.Draw();
                if (i >= 0)
                    times.Add(Stopwatch.GetElapsedTime(before).TotalSeconds);
            }
            times.Sort();
            return 1 / times[times.Count / 4];
        }

        /// <summary>The scene's models alone, since a plain program has neither land nor panels.</summary>
        public double BesidePlain(QualityClass quality)
        {
            Quality.Class = quality;
            foreach (string other in (string[])["Field", "Canvas", "Geese"])
                if (world.Scenes.Find(other) is { } thing)
                    thing.Active = false;
            return DrawingBench.BesidePlain(world, window).Ratio;
        }

        public void Dispose()
        {
            window.Dispose();
            world.Dispose();
        }
    }
}
