/*
 * Times the reading of the tables and the saving of the profile, each in a world of its own with
 * the tables loaded beforehand. Both hand their work to Quickest, which repeats it and returns one
 * of the quicker times.
 */
using System.Diagnostics;
using Windage.Config;
using Windage.Engine.Scene;
using Windage.Engine.Storage;
using Windage.Profile;

namespace Windage.Bench;

/// <summary>Tables and profile: what a player waits for at the start and after every change.</summary>
internal static class StorageBench
{
    public static IEnumerable<Figure> Tables()
    {
        using World world = new(seed: 1);
        DataManager.Instance.InitData();
        yield return new Figure("tables.ms", Quickest(() => DataManager.LoadDataByFile(DataManager.FileName)), "ms", 50);
    }

    public static IEnumerable<Figure> Save()
    {
        using World world = new(seed: 1);
        DataManager.Instance.InitData();
        PreferenceStore.Open(Path.Combine(AppFolders.Data, "preferences"));
        Player player = Player.instance;
        yield return new Figure("save.ms", Quickest(() =>
        {
            // All three files, as at the end of a level.
            player.SetDollars(player.dollars + 1, "");
            // Dollars and level grow in each round, so each round has something new to write.
            player.playerProxy.maxlevel++;
            player.playerProxy.asyncSave();
            Preferences.SetInt("coins", player.dollars);
            world.Step();
        }), "ms", 5);
    }

    private static double Quickest(Action work)
    {
        List<double> times = [];
        for (int i = 0; i < 40; i++)
        {
            long before = Stopwatch.GetTimestamp();
            work();
            times.Add(Stopwatch.GetElapsedTime(before).TotalMilliseconds);
        }
        times.Sort();
        // Of 40 sorted times this is entry 10: ten rounds were as quick or quicker, so a single
        // lucky one can't decide.
        return times[times.Count / 4];
    }
}
