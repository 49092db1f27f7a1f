using System.Diagnostics;
using System.Numerics;
using Windage.Battle.Flow;
using Windage.Config.Rows;
using Windage.Config;
using Windage.Core;
using Windage.DevTools;
using Windage.DevTools.Scenes;
using Windage.Engine.Assets;
using Windage.Engine.Rendering;
using Windage.Engine.Scene;
using Windage.Ui.Menus.Start;

namespace Windage.Bench;

/// <summary>A hunt with twelve animals, played by touches as a person would.</summary>
internal static class BattleBench
{
    private const int Hunt = 10001, Animals = 12;

    public static IEnumerable<Figure> Logic()
    {
        using World world = new(seed: 1);
        Marksman player = Enter(world, world.Step, out _);
        // Into the ground: the herd stays, and every shot has its flight, its dust and its echo.
        player.Aim = static shooter => shooter.eyeCamera.Object.Position + new Vector3(10, -20, 80);
        Steps(world.Step, 600);
        List<double> times = [], bytes = [];
        for (int i = 0; i < 3600; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread(), began = Stopwatch.GetTimestamp();
            world.Step();
            times.Add(Stopwatch.GetElapsedTime(began).TotalMilliseconds);
            bytes.Add(GC.GetAllocatedBytesForCurrentThread() - before);
        }
        yield return new Figure("battle.ms", Middle(times), "ms a step", 1);
        yield return new Figure("battle.bytes", Middle(bytes), "a step", 0);
    }

    /// <summary>From the tap that starts a level to its opening camera, without the second that the loading screen takes to close.</summary>
    public static IEnumerable<Figure> Level()
    {
        using World world = new(seed: 1);
        using GameWindow window = new(world, "Bench", (640, 1136));
        Enter(world, () => window.Step(), out double loading);
        yield return new Figure("level.ms", loading, "ms of loading", 1000);
    }

    public static IEnumerable<Figure> NakedEye() => Pictures("battle.fps", throughScope: false);
    public static IEnumerable<Figure> HighClass() => Pictures("high.fps", throughScope: false, QualityClass.High);
    public static IEnumerable<Figure> Scope() => Pictures("scope.fps", throughScope: true);

    /// <summary>The longest of each hundred pictures of a hunt with all its shots and hits.</summary>
    public static IEnumerable<Figure> Slowest()
    {
        const int hundreds = 5;
        using World world = new(seed: 1);
        using GameWindow window = new(world, "Bench", (640, 1136));
        Quality.Class = QualityClass.High;
        // Pictures are drawn behind the loading screen too, and much is made ready with them.
        Enter(world, () => Play(window), out _);
        List<double> longest = [.. Enumerable.Range(0, hundreds * 100).Select(_ => Play(window)).Chunk(100).Select(hundred => hundred.Max())];
        yield return new Figure("slowest.ms", Middle(longest), "ms a picture", 17);
    }

    /// <summary>Late pictures of a hunt that is played at its own pace, so that each is due a sixtieth of a second after the last.</summary>
    public static IEnumerable<Figure> Late()
    {
        const int pictures = 700;
        const double tooLong = 1.5 * 1000 / 60;
        using World world = new(seed: 1);
        using GameWindow window = new(world, "Bench", (640, 1136));
        Quality.Class = QualityClass.High;
        Enter(world, () => Play(window), out _);
        int shown = 0, late = 0;
        long last = Stopwatch.GetTimestamp();
        window.Shown += _ =>
        {
            late += Stopwatch.GetElapsedTime(last).TotalMilliseconds > tooLong ? 1 : 0;
            last = Stopwatch.GetTimestamp();
            if (++shown == pictures)
                world.Quit();
        };
        window.Run();
        yield return new Figure("slowest.late", late, $"of {pictures} pictures", pictures / 100);
    }

    /// <summary>The single longest picture of a whole level: from the loading screen's end over the first look through the scope, the first flight and hit to the result.</summary>
    public static IEnumerable<Figure> SlowestOfAll()
    {
        const int most = 6000, ofResult = 300;
        using World world = new(seed: 1);
        using GameWindow window = new(world, "Bench", (640, 1136));
        Quality.Class = QualityClass.High;
        bool hasLoaded = false;
        double longest = 0;
        Marksman player = Enter(world, Look, out _);
        for (int i = 0; i < most && !ShootMediator.isMatch; i++)
            Look();
        if (!ShootMediator.isMatch)
            throw new InvalidOperationException("the hunt has no end");
        player.Enabled = false;
        Steps(Look, ofResult);
        yield return new Figure("slowest.level.ms", longest, "ms a picture", 50);

        void Look()
        {
            double time = Play(window);
            bool isCovered = world.Scenes.FindComponent<LoadingView>(inactive: true) is { IsShown: true };
            if (hasLoaded && !isCovered)
                longest = Math.Max(longest, time);
            hasLoaded |= isCovered;
        }
    }

    private static double Play(GameWindow window)
    {
        long began = Stopwatch.GetTimestamp();
        window.Step();
        window.Draw();
        return Stopwatch.GetElapsedTime(began).TotalMilliseconds;
    }

    /// <summary>One level in each field, one after the other as a player does; then tells how much memory is held.</summary>
    public static void PlayEachField()
    {
        using World world = new(seed: 1);
        using GameWindow window = new(world, "Bench", (640, 1136));
        Quality.Class = QualityClass.High;
        Enter(world, () => window.Step(), out _, levelId: 1);
        var tables = DataManager.Instance.csvData;
        foreach (LevelDefine level in tables.Level.Where(static l => l.gameType is (int)GameType.Common or (int)GameType.Animal).DistinctBy(l => tables.GetFieldDataByID(l.ID)?.FieldShapeID))
        {
            Enter(world, () => window.Step(), out _, level.ID);
            Steps(() => Play(window), 60);
        }
        Console.Write(FormattableString.Invariant($"\n{Environment.WorkingSet / 1048576.0}"));
    }

    private static IEnumerable<Figure> Pictures(string name, bool throughScope, QualityClass? quality = null)
    {
        using World world = new(seed: 1);
        using GameWindow window = new(world, "Bench", (640, 1136));
        Windage.Battle.Field.Shading.DetectHardware.Instance.SettingByPerformance();
        if (quality is { } wanted)
            Quality.Class = wanted;
        Marksman player = Enter(world, () => window.Step(), out _);
        (player.Enabled, player.Fires) = (throughScope, false);
        Steps(() => window.Step(), 150);
        yield return new Figure(name, PicturesASecond(window), "pictures", 60, MoreIsBetter: true);
    }

    /// <summary>Into the hunt, until the player can shoot. Tells how long loading it kept the processor's one thread from anything else.</summary>
    private static Marksman Enter(World world, Action step, out double loading, int levelId = Hunt)
    {
        if (!DataManager.Instance.IsLoaded)
        {
            DataManager.Instance.InitData();
            GamePredata.Instance.InitData();
            LevelDefine level = DataManager.Instance.csvData.GetLevelByID(Hunt)!;
            level.assignBeast = [.. Enumerable.Range(0, Animals).Select(i => level.assignBeast[i % level.assignBeast.Length])];
        }
        if (world.Scenes.FindComponent<Marksman>(inactive: true) is not { } player)
        {
            SceneObject body = new("Marksman");
            body.SurviveLoads();
            player = body.Add<Marksman>();
        }
        player.Enabled = false;
        BattleScenes.Open(levelId);
        long began = Stopwatch.GetTimestamp();
        Until(() => BattleDataSource.Instance.isCameraAnimation);
        loading = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        player.Enabled = true;
        Until(() => Marksman.IsReady(world.Scenes.FindComponent<Windage.Battle.Shooter.Shooter>()));
        return player;

        void Until(Func<bool> condition)
        {
            for (int i = 0; i < 6000 && !condition(); i++)
            {
                Resources.FinishLoads();
                step();
            }
        }
    }

    private static void Steps(Action step, int count)
    {
        for (int i = 0; i < count; i++)
            step();
    }

    /// <summary>As the processor's cores would manage them together if they had nothing else to do: by their time, not by the clock's.</summary>
    internal static double PicturesASecond(GameWindow window)
    {
        const int together = 8;
        List<double> times = [];
        for (int round = 0; round < 20; round++)
        {
            TimeSpan before = Environment.CpuUsage.TotalTime;
            for (int i = 0; i < together; i++)
            {
                window.Step();
                window.Draw();
            }
            times.Add((Environment.CpuUsage.TotalTime - before).TotalMilliseconds / together / Environment.ProcessorCount);
        }
        times.Sort();
        return 1000 / times[times.Count / 4];
    }

    private static double Middle(List<double> values)
    {
        values.Sort();
        return values[values.Count / 2];
    }
}
