/*
 * Lets each habit play the same range in its own world with the same seed, then prints a row for
 * each level, a sum for each player and what the first one earned by each chapter's end. The games
 * run side by side, and each writes only its own place in the list, so printing waits until all
 * are done. The first player leads: his entries give the rows, purse and weapons, and the exit
 * code.
 */
using System.Globalization;

namespace Windage.Tests.Play;

/// <summary>Shows how hard the levels are, what they pay and what that buys: several players, each in a game of his own.</summary>
internal static class LevelTable
{
    private const int AtOnce = 3, LevelsAChapter = 30;

    /// <summary>
    /// The order counts, as the first one is the measure for the whole table.
    /// </summary>
    private static readonly Habit[] Players =
    [
        new("steady", 0), new("half a degree", 0.5f), new("a degree", 1), new("never moves", 0, Moves: false, MostTries: 1),
    ];

    /// <summary>Who wastes his bullets loses every hunt.</summary>
    private static readonly Habit[] Hunters = [.. Players, new("fires over them", 0, MostTries: 1, Aims: false)];

    public static int Print(int from, int upTo, int seed, Track track = Track.Both)
    {
        Habit[] players = track == Track.Hunts ? Hunters : Players;
        List<Campaign.Entry>[] all = new List<Campaign.Entry>[players.Length];
        Parallel.For(0, players.Length, new ParallelOptions { MaxDegreeOfParallelism = AtOnce }, i =>
        {
            using World world = new(seed);
            // Who never moves plays only the levels, unless hunts alone are asked for. ToList-like
            // spreading here plays the game to its end before the world is disposed.
            all[i] = [.. new Campaign(world, players[i], seed).Play(from, upTo, players[i].Moves || track == Track.Hunts ? track : Track.Levels)];
        });
        Write($"level  field                    {string.Concat(players.Select(static p => $"{p.Name,-28}"))}power  purse  bought, and levels to the next weapon");
        foreach (Campaign.Entry e in all[0])
        {
            // A level that a player has no entry for gives an empty one with 0 tries, which Cell
            // turns into a blank.
            string cells = string.Concat(all.Select(list => $"{Cell(list.Find(other => other.Level == e.Level)),-28}"));
            Write($"{e.Level,5}  {e.Field,-23}  {cells}{e.Power,5}  {e.Purse,5}  {e.Bought}{(e.Ahead > 0 ? $" +{e.Ahead}" : "")}");
        }
        for (int i = 0; i < players.Length; i++)
            Write($"{players[i].Name}: {all[i].Sum(static e => e.Tries)} battles, won {all[i].Count(static e => e.Won)} of {all[i].Count}, {all[i].Count(static e => e.Won && e.Tries == 1)} at once");
        int earned = 0;
        foreach (Campaign.Entry e in all[0])
        {
            earned += e.Pay;
            // Hunts have numbers above 10000 and must be kept out, as 10020 can be divided by 30
            // too.
            if (e.Level % LevelsAChapter == 0 && e.Level < 10000)
                Write($"by level {e.Level}: earned {earned}, left {e.Purse}, {e.Owned} weapons");
        }
        Write($"something to buy: {all[0].Max(static e => e.Soon)} levels away at most");
        // Only the first player decides: 0 if he won everything at the first try.
        return all[0].TrueForAll(static e => e is { Won: true, Tries: 1 }) ? 0 : 1;
    }

    /// <summary>Medal, points, shots, seconds; then how often it was lost, and why the last time.</summary>
    private static string Cell(Campaign.Entry e)
    {
        if (e.Tries == 0)
            return "";
        string medal = e.Medal switch { ShootPhase.Copper => "*", ShootPhase.Silver => "**", ShootPhase.Gold => "***", ShootPhase.Crown => "crown", _ => "-" };
        // The last try of a won level wasn't lost: won at the third, it shows -2 and the reason.
        int lost = e.Won ? e.Tries - 1 : e.Tries;
        return string.Create(CultureInfo.InvariantCulture, $"{(e.Won ? $"{medal} {e.Score} {e.Shots}/{(e.Given > 99 ? "" : e.Given)} {e.Seconds:0}s" : "lost")}{(lost > 0 ? $" -{lost} {e.Loss}" : "")}");
    }

    private static void Write(string line) => Console.WriteLine(line);
}
