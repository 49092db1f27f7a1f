/*
 * Runs the groups of figures whose names fit the arguments, prints each figure as it is measured
 * and exits with 0 only if all the printed ones meet their goals. Without arguments every group
 * runs, in the order of the table. Two special arguments instead make this process a child of
 * WindowBench, which reads its output.
 */
using System.Runtime.CompilerServices;
using Windage.Bench;

// Templates name layers and classes of the game before any of its code has run.
RuntimeHelpers.RunModuleConstructor(typeof(Windage.DevTools.TestScenes).Module.ModuleHandle);

// These two modes return before any group runs, since the parent parses the last line of the
// output as numbers.
if (args is ["--window"])
{
    WindowBench.PlayInThisProcess();
    return 0;
}
if (args is ["--levels"])
{
    BattleBench.PlayEachField();
    return 0;
}

// Each group of figures by the beginning of its names. A new one is a line here and a class beside it.
(string Name, Func<IEnumerable<Figure>> Measure)[] groups =
[
    ("start", StartBench.Start),
    ("memory", StartBench.Memory),
    ("tables", StorageBench.Tables),
    ("save", StorageBench.Save),
    ("field", SceneBench.Field),
    ("field", FieldBench.Measure),
    ("meadow", SceneBench.Meadow),
    ("window", WindowBench.Measure),
    ("drawing", DrawingBench.Measure),
    ("near", DrawingBench.Near),
    ("creatures", CreaturesBench.Measure),
    ("herd", HerdBench.Measure),
    ("blocks", BlocksBench.Logic),
    ("blocks", BlocksBench.Pictures),
    ("ui", UiBench.Measure),
    ("battle", BattleBench.Logic),
    ("level", BattleBench.Level),
    ("battle", BattleBench.NakedEye),
    ("high", BattleBench.HighClass),
    ("scope", BattleBench.Scope),
    ("slowest", BattleBench.Slowest),
    ("slowest", BattleBench.SlowestOfAll),
    ("slowest", BattleBench.Late),
];

if (args.Length > 0 && !Array.Exists(groups, group => IsWanted(group.Name)))
{
    Console.Error.WriteLine($"no figures begin with '{string.Join("' or '", args)}'; there are {string.Join(", ", groups.Select(static group => group.Name).Distinct())}");
    return 1;
}
bool met = true;
foreach (var (name, measure) in groups)
{
    if (args.Length > 0 && !IsWanted(name))
        continue;
    // The filter hides figures but doesn't spare their work: 'herd.ms' still measures all of
    // HerdBench and prints one line.
    foreach (Figure figure in measure().Where(f => args.Length == 0 || args.Any(a => Begins(f.Name, a))))
    {
        Console.WriteLine(figure);
        met &= figure.IsMet;
    }
}
return met ? 0 : 1;

// A name fits both ways: 's' chooses 'save' and 'start', and 'start.ms' chooses 'start'.
bool IsWanted(string group) => args.Any(a => Begins(group, a) || Begins(a, group));
static bool Begins(string name, string start) => name.StartsWith(start, StringComparison.OrdinalIgnoreCase);
