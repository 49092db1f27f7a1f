namespace Windage.Tests.Play;

/// <summary>Shows whether the other modes can be won, how long that takes, and what they pay.</summary>
internal static class ModeTable
{
    private const int Rounds = 3, Battles = 8;
    private static readonly string[] Modes = ["dungeon", "ranking", "practice", "rooms"];

    public static int Print(int seed, string only)
    {
        List<ModePlayer.Line>[] all = new List<ModePlayer.Line>[Modes.Length];
        Parallel.For(0, all.Length, new ParallelOptions { MaxDegreeOfParallelism = 2 }, i =>
        {
            List<ModePlayer.Line> lines = all[i] = [];
            if (only.Length > 0 && only != Modes[i])
                return;
            using World world = new(seed);
            try
            {
                ModePlayer player = new(world);
                // One after the other: what comes before a battle that can't be won is shown too.
                foreach (ModePlayer.Line line in i switch
                {
                    0 => player.ClearDungeon(),
                    1 => Enumerable.Range(1, Rounds).Select(round => player.Climb(round)),
                    2 => Enumerable.Range(0, Battles).Select(_ => player.Practise()),
                    _ => [player.Storm()],
                })
                    lines.Add(line);
            }
            catch (Exception stopped) when (stopped is InvalidOperationException or TimeoutException)
            {
                lines.Add(new ModePlayer.Line(Modes[i], "", false, 0, 0, 0, stopped.Message));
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
