using Windage.Bench;

// Each group of figures by the beginning of its names. A new one is a line here and a class beside it.
(string Name, Func<IEnumerable<Figure>> Measure)[] groups =
[
    ("drawing", DrawingBench.Measure),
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
