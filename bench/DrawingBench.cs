using Windage.DevTools;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Gpu;
using Windage.Engine.Scene;

namespace Windage.Bench;

/// <summary>The engine against a plain Raylib program that draws the same models, by the processor time of all threads: other work on the machine hardly counts then.</summary>
internal static class DrawingBench
{
    private const int Rounds = 40, Pictures = 8;

    public static IEnumerable<Figure> Measure()
    {
        using World world = new(seed: 1);
        using GameWindow window = new(world, "Bench", (640, 1136));
        TestScenes.Find("Look/Plain")!.Open();
        window.Step(30);
        Quality.Class = QualityClass.MiddleLow;
        var (ratio, bytes) = BesidePlain(world, window);
        yield return new Figure("drawing.ratio", ratio, "of plain", 1.1) { Ratio = ratio };
        foreach (string scene in (string[])["Field", "Scope"])
            foreach (QualityClass quality in Enum.GetValues<QualityClass>())
            {
                TestScenes.Find($"{scene}/Valley")!.Open();
                Quality.Class = quality;
                Settle(window);
                List<double> times = [];
                for (int round = 0; round < 10; round++)
                    times.Add(Time(window.Draw));
                bytes = Math.Max(bytes, BytesOf(window.Draw));
                yield return new Figure($"drawing.{scene}.{quality}".ToLowerInvariant(), Low(times), "ms of work", quality < QualityClass.MiddleHigh ? 110 : 200);
            }
        yield return new Figure("drawing.bytes", bytes, "a picture", 0);
    }

    /// <summary>What an animal that fills the picture costs above its simple twin for far away, on the average of some.</summary>
    public static IEnumerable<Figure> Near()
    {
        using World world = new(seed: 1);
        using GameWindow window = new(world, "Bench", (640, 1136));
        Quality.Class = QualityClass.MiddleLow;
        string[] names = ["deer", "bear", "lion", "zebra"];
        double all = 0;
        foreach (string name in names)
        {
            TestScenes.Find($"Portrait/{name} side")!.Open();
            Settle(window);
            ModelRenderer body = world.Shared<DrawList>().Models.First(m => m.Model?.Name == $"creatures/{name}");
            Model near = body.Model!, far = Resources.Load<Model>(near.Name + "_far")!;
            List<double> more = [];
            for (int round = 0; round < 12; round++)
            {
                body.Model = near;
                double time = Time(window.Draw);
                body.Model = far;
                more.Add(time - Time(window.Draw));
            }
            all += Low(more, 2);
        }
        yield return new Figure("near.ms", all / names.Length, "ms of work", 0.6 * Environment.ProcessorCount); // all cores draw
    }

    /// <summary>A field's picture may have to be computed first.</summary>
    private static void Settle(GameWindow window)
    {
        window.Step(60);
        window.Draw();
        for (int i = 0; i < 600 && DrawCounts.Draws < 20; i++)
        {
            Thread.Sleep(50);
            window.Step();
            window.Draw();
        }
    }

    private static long BytesOf(Action draw)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        draw();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    /// <summary>The time that the engine takes for the world's models to that of the plain program, and the most bytes a picture allocates.</summary>
    public static (double Ratio, long Bytes) BesidePlain(World world, GameWindow window)
    {
        // The plain program has no shadows.
        foreach (ModelRenderer model in world.Shared<DrawList>().Models)
        {
            model.CastsShadow = false;
            model.Material?.SetKeyword("SHADED", false);
        }
        PlainRaylib plain = new(world);

        List<double> ours = [], theirs = [];
        long bytes = 0;
        BytesOf(window.Draw);
        for (int round = 0; round < Rounds; round++)
        {
            ours.Add(Time(window.Draw));
            bytes = Math.Max(bytes, BytesOf(window.Draw));
            theirs.Add(Time(plain.Draw));
        }
        // Pairs drawn right after each other share whatever else the machine is doing.
        return (Low([.. ours.Zip(theirs, (o, t) => o / t)], 2), bytes);
    }

    private static double Time(Action draw)
    {
        draw();
        TimeSpan before = Environment.CpuUsage.TotalTime;
        for (int i = 0; i < Pictures; i++)
            draw();
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / Pictures;
    }

    /// <summary>The lower quarter: what it takes when nothing disturbs. A share of 2 is the middle.</summary>
    private static double Low(List<double> times, int share = 4)
    {
        times.Sort();
        return times[times.Count / share];
    }
}
