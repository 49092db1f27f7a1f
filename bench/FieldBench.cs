using System.Diagnostics;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Fields;
using Windage.Engine.Scene;
using Windage.Engine.Storage;

namespace Windage.Bench;

/// <summary>How long a landscape takes the first time, when its picture has to be computed, and what drawing it leaves to collect.</summary>
internal static class FieldBench
{
    public static IEnumerable<Figure> Measure()
    {
        string usual = AppFolders.Cache, empty = Directory.CreateTempSubdirectory("windage-bench-").FullName;
        using World world = new(seed: 1);
        using GameWindow window = new(world, "Bench", (640, 1136));
        new SceneObject("Eye") { Tag = "MainCamera" }.Add<Camera>();
        window.Step();
        window.Draw();
        try
        {
            AppFolders.Cache = empty;
            // The second field: what every first start pays for the code itself is not the fields' doing.
            Enter(window, "Snow");
            yield return new Figure("field.first.ms", Enter(window, "Valley"), "ms", 3000);

            SceneObject shown = Open("Valley");
            for (int i = 0; i < 30; i++)
                window.Draw();
            long before = GC.GetAllocatedBytesForCurrentThread();
            window.Draw();
            // Apart from the figure, which is an object itself.
            long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
            yield return new Figure("field.bytes", bytes, "a picture", 0);
            shown.DestroyNow();
        }
        finally
        {
            AppFolders.Cache = usual;
            Directory.Delete(empty, recursive: true);
        }
    }

    private static double Enter(GameWindow window, string name)
    {
        Stopwatch watch = Stopwatch.StartNew();
        SceneObject place = Open(name);
        window.Step();
        FieldLoad load = FieldLoad.Of(place.Require<Field>().Landscape);
        while (!load.IsDone)
            Thread.Sleep(1);
        window.Draw();
        double time = watch.Elapsed.TotalMilliseconds;
        place.DestroyNow();
        return time;
    }

    private static SceneObject Open(string name)
    {
        SceneObject place = new("Field") { Active = false };
        place.Add(new Field { Place = name });
        place.Active = true;
        return place;
    }
}
