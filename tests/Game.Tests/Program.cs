using System.Globalization;
using Windage.Tests.Play;
using Windage.Tests.Profile;

// The test runner never comes here. "play" is a process that tests may kill. "wander 1-50" lets so many players press whatever there is, and tells what
// stopped them; "wander 1-50 500 everything" gives them the features of that group. "levels" shows how hard the levels are and what they pay: all of
// them, those up to a number ("levels 5"), or from one to another ("levels 11-20"); then a seed, for other chances. "hunts" plays only those, and shows
// how they are lost; a seed may follow. "shots 75 300 gong20 oil" tells what a level brings to who shoots just those, with a weapon of that power.
// "odds 1-90 12" plays each of those levels so often with a hand that is off by a degree, and tells how many he won and why he lost the others; other
// degrees may follow, below 0 for who never moves the mouse, then a seed.
// "modes" plays a map of the dungeon, the ranking, the practice range and a house of rooms; a seed may follow, and the name of only one of them.
// "views 1-90 3" tells what a player sees as each of those levels begins, from so many seeds.
// "save /tmp/late 90 18 40000 27 28" writes the files of a player who has won 90 levels and 18 hunts, with so much gold and those weapons:
// ./play --data /tmp/late shows what he meets.
return args switch
{
    ["play", var folder] => KilledGame.PlayUntilKilled(folder),
    ["levels"] => LevelTable.Print(1, int.MaxValue, 1),
    ["levels", var which, .. var more] => LevelTable.Print(which.Contains('-') ? Whole(which.Split('-')[0]) : 1, Whole(which.Split('-')[^1]), more.Length > 0 ? Whole(more[0]) : 1),
    ["views", var which, var seeds] => FirstView.Print(Whole(which.Split('-')[0]), Whole(which.Split('-')[^1]), Whole(seeds)),
    ["odds", var which, var times, .. var more] => LevelOdds.Print(Whole(which.Split('-')[0]), Whole(which.Split('-')[^1]), Whole(times),
        more.Length > 0 ? float.Parse(more[0], CultureInfo.InvariantCulture) : 1, more.Length > 1 ? Whole(more[1]) : 1),
    ["hunts", .. var more] => LevelTable.Print(more.Length > 1 ? Whole(more[1]) : 1, int.MaxValue, more.Length > 0 ? Whole(more[0]) : 1, Track.Hunts),
    ["shots", var level, var power, .. var at] => CleverShots.Print(Whole(level), Whole(power), at),
    ["modes", .. var more] => ModeTable.Print(more.Length > 0 ? Whole(more[0]) : 1, more.Length > 1 ? more[1] : ""),
    ["save", var folder, var levels, var hunts, var gold, .. var weapons] => LatePlayer.Save(folder, Whole(levels), Whole(hunts), Whole(gold), weapons.Select(Whole)),
    ["wander", var which, .. var more] => Wanderer.Print(Whole(which.Split('-')[0]), Whole(which.Split('-')[^1]), more.Length > 0 ? Whole(more[0]) : 1500, more.Length > 1 ? more[1] : ""),
    _ => 2,
};

static int Whole(string text) => int.Parse(text, CultureInfo.InvariantCulture);
