using System.Globalization;

namespace Windage.Tests.Play;

/// <summary>Shows how likely one player is to win each level, and why he loses it.</summary>
internal static class LevelOdds
{
    private const int AtOnce = 3;

    /// <param name="times">How often he plays each, shared among several games.</param>
    /// <param name="tremble">Degrees that a shot may be off; below 0 for who never moves the mouse.</param>
    public static int Print(int from, int upTo, int times, float tremble, int seed)
    {
        List<Campaign.Entry>[] games = new List<Campaign.Entry>[AtOnce];
        Parallel.For(0, AtOnce, game =>
        {
            using World world = new(seed + game);
            Habit habit = new("", MathF.Max(tremble, 0), Moves: tremble >= 0);
            games[game] = [.. new Campaign(world, habit, seed + game).PlayAgain(from, upTo, (times + AtOnce - 1 - game) / AtOnce)];
        });
        foreach (IGrouping<int, Campaign.Entry> level in games.SelectMany(static game => game).GroupBy(static entry => entry.Level))
        {
            Campaign.Entry[] all = [.. level], won = [.. all.Where(static entry => entry.Won)];
            string losses = string.Join(", ", all.Where(static entry => !entry.Won).GroupBy(static entry => entry.Loss).Select(static loss => $"{loss.Key} {loss.Count()}"));
            string scores = string.Join(' ', all.Select(static entry => entry.Score).Order());
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{level.Key,5}  {all[0].Field,-20}  won {won.Length,2} of {all.Length,2}  crowns {won.Count(static entry => entry.Medal == ShootPhase.Crown),2}  power {all[0].Power,3}  {all.Average(static entry => entry.Seconds),4:0}s  points {scores}  {losses}"));
        }
        return 0;
    }
}
