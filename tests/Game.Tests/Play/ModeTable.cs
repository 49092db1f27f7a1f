namespace Windage.Tests.Play;

/// <summary>Shows whether the other modes can be won, how long that takes, and what they pay.</summary>
internal static class ModeTable
{
    private const int Rounds = 4, Battles = 8;

    /// <summary>Each in a game of its own. The ranking is also for hands that tremble by so many degrees.</summary>
    private static readonly (string Mode, float Tremble, Func<ModePlayer, IEnumerable<ModePlayer.Line>> Play)[] Games =
    [
        ("dungeon", 0, static player => player.ClearDungeon()),
        ("ranking", 0, Climb), ("ranking", 0.5f, Climb), ("ranking", 1, Climb),
        ("practice", 0, static player => Enumerable.Range(0, Battles).Select(_ => player.Practise())),
        ("rooms", 0, static player => [player.Storm()]),
    ];

    private static IEnumerable<ModePlayer.Line> Climb(ModePlayer player) => Enumerable.Range(1, Rounds).Select(round => player.Climb(round));

    public static int Print(int seed, string only)
    {
        List<ModePlayer.Line>[] all = new List<ModePlayer.Line>[Games.Length];
        Parallel.For(0, all.Length, new ParallelOptions { MaxDegreeOfParallelism = 3 }, i =>
        {
            List<ModePlayer.Line> lines = all[i] = [];
            (string mode, float tremble, var play) = Games[i];
            if (only.Length > 0 && only != mode)
                return;
            using World world = new(seed);
            try
            {
                // One after the other: what comes before a battle that can't be won is shown too.
                foreach (ModePlayer.Line line in play(new ModePlayer(world, tremble)))
                {
                    lines.Add(tremble > 0 ? line with { Where = FormattableString.Invariant($"{line.Where}, {tremble} degrees off") } : line);
                    Console.Error.WriteLine(lines[^1]);
                }
            }
            catch (Exception stopped) when (stopped is InvalidOperationException or TimeoutException)
            {
                lines.Add(new ModePlayer.Line(mode, "", false, 0, 0, 0, stopped.Message));
            }
        });
        Console.WriteLine($"{"mode",-10}{"where",-32}{"",-6}{"time",7}{"bullets",9}{"pay",8}");
        foreach (ModePlayer.Line line in all.SelectMany(static lines => lines))
            Console.WriteLine(FormattableString.Invariant($"{line.Mode,-10}{line.Where,-32}{(line.Won ? "won" : "LOST"),-6}{line.Seconds,6:0}s{line.Bullets,9}{line.Pay,8}  {line.More}"));
        foreach (var mode in all.SelectMany(static lines => lines).GroupBy(static line => line.Mode))
            Console.WriteLine(FormattableString.Invariant($"{mode.Key}: {mode.Sum(static line => line.Seconds) / 60:0.0} minutes, {mode.Sum(static line => line.Pay)} gold"));
        return all.All(static lines => lines.TrueForAll(static line => line.Won)) ? 0 : 1;
    }
}
