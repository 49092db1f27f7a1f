/*
 * Runs one of four commands: 'pack' builds the table archive, 'place' prints positions, and
 * 'check' and 'missing' both run all content checks and differ in what they print. The world is
 * made before any of them. The exit code is 0 for success, 1 for mistakes in the content and 2 for
 * a wrong command line.
 */
using System.Diagnostics;
using System.Globalization;
using Windage.Config.Tables;
using Windage.ContentTool;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

if (args is not (["check" or "missing"] or ["pack", _] or ["place", _, _, _, ..]))
{
    Console.Error.WriteLine("""
        check      finds every mistake in the content folder
        missing    lists the assets that code names and that are still to be made
        pack DIR   writes the tables there, as the game installs them
        place SCENE DEGREES METRES …
                   tells the TargetPos of what shall stand so many degrees to the right and so many metres away: place Bake_Harbour -9 38 4 25
        """);
    return 2;
}

// Templates name classes and layers of the game before any of its code has run.
System.Runtime.CompilerServices.RuntimeHelpers.RunModuleConstructor(typeof(Windage.Services.StartUp.Global).Module.ModuleHandle);

// With the console off, what is logged during a check is printed once, by way of the report.
Log.ToConsole = false;
Stopwatch time = Stopwatch.StartNew();
using World world = new(seed: 1);
if (args is ["pack", var folder])
{
    string sources = Path.Combine(Resources.Content.Root, "tables");
    List<(int, byte[])> files = [];
    foreach (int variant in TableSources.VariantsIn(sources))
    {
        files.Add((variant, TableWriter.Build(sources, out var mistakes, variant)));
        foreach (ContentException mistake in mistakes)
            Console.Error.WriteLine(mistake.Message);
        if (mistakes.Count > 0)
            return 1;
    }
    // Reached when each variant was built without mistakes, so a run that finds some writes no
    // archive.
    TableWriter.Pack(Path.Combine(folder, TableWriter.ArchiveName), [.. files]);
    return 0;
}

if (args is ["place", var scene, .. var spots])
{
    // The invariant culture reads 4.5 alike on a machine that writes 4,5.
    Places.Print(scene, [.. spots.Select(static spot => float.Parse(spot, CultureInfo.InvariantCulture))]);
    return 0;
}

Report report = new(Resources.Content);
foreach (IContentCheck check in ContentChecks.All)
    check.Run(report);
foreach (string line in report.Lines)
    Console.Error.WriteLine(line);
// Missing assets go to standard output and leave the exit code alone.
if (args is ["missing"])
    foreach (string line in report.Missing)
        Console.WriteLine(line);
else if (report.Missing.Count > 0)
    Console.WriteLine($"{report.Missing.Count} assets named by code are still to be made ('missing' lists them)");
Console.WriteLine($"content: {Resources.Content.Files.Count()} files, {report.Lines.Count} {(report.Lines.Count == 1 ? "mistake" : "mistakes")}, {time.ElapsedMilliseconds} ms");
return report.Lines.Count == 0 ? 0 : 1;
