using System.Runtime.CompilerServices;
using Windage.Bench;

// Templates name layers and classes of the game before any of its code has run.
RuntimeHelpers.RunModuleConstructor(typeof(Windage.DevTools.TestScenes).Module.ModuleHandle);

// Each group of figures by the beginning of its names. A new one is a line here and a class beside it.
(string Name, Func<IEnumerable<Figure>> Measure)[] groups =
[
    ("drawing", DrawingBench.Measure),
    ("creatures", CreaturesBench.Measure),
    ("ui", UiBench.Measure),
];

string wanted = args.FirstOrDefault() ?? "";
bool met = true;
foreach (var (name, measure) in groups)
{
    if (!name.StartsWith(wanted, StringComparison.OrdinalIgnoreCase) && !wanted.StartsWith(name, StringComparison.OrdinalIgnoreCase))
        continue;
    foreach (Figure figure in measure())
    {
        Console.WriteLine(figure);
        met &= figure.IsMet;
    }
}
return met ? 0 : 1;
