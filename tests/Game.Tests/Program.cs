using System.Globalization;
using Windage.Tests.Play;
using Windage.Tests.Profile;

// The test runner never comes here. "play" is a process that tests may kill. "levels" shows how hard the levels are and what they pay:
// all of them, those up to a number ("levels 5"), or from one to another ("levels 11-20"); then how much the hand trembles, in degrees, and a seed.
return args switch
{
    ["play", var folder, var step] => KilledSaves.PlayUntilKilled(folder, step),
    ["levels"] => Campaign.Print(1, int.MaxValue, 0, 1),
    ["levels", var which, .. var more] => Campaign.Print(which.Contains('-') ? Whole(which.Split('-')[0]) : 1, Whole(which.Split('-')[^1]),
        more.Length > 0 ? float.Parse(more[0], CultureInfo.InvariantCulture) : 0, more.Length > 1 ? Whole(more[1]) : 1),
    _ => 2,
};

static int Whole(string text) => int.Parse(text, CultureInfo.InvariantCulture);
