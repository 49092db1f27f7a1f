using System.Diagnostics;
using System.Reflection;
using Windage.ContentTool;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

if (args is not ["check" or "missing"])
{
    Console.Error.WriteLine("""
        check      finds every mistake in the content folder
        missing    lists the assets that tables and code name and that are still to be made
        """);
    return 2;
}

// Templates name classes and layers of the game.
System.Runtime.CompilerServices.RuntimeHelpers.RunModuleConstructor(typeof(Windage.Services.StartUp.Global).Module.ModuleHandle);

Log.ToConsole = false;
// Templates name the game's classes before any of its code has run.
Assembly.Load("Windage");
Stopwatch time = Stopwatch.StartNew();
using World world = new(seed: 1);
Report report = new(Resources.Content);
foreach (IContentCheck check in ContentChecks.All)
    check.Run(report);
foreach (string line in report.Lines)
    Console.Error.WriteLine(line);
if (args is ["missing"])
    foreach (string line in report.Missing)
        Console.WriteLine(line);
else if (report.Missing.Count > 0)
    Console.WriteLine($"{report.Missing.Count} assets named by tables and code are still to be made ('missing' lists them)");
Console.WriteLine($"content: {Resources.Content.Files.Count()} files, {report.Lines.Count} {(report.Lines.Count == 1 ? "mistake" : "mistakes")}, {time.ElapsedMilliseconds} ms");
return report.Lines.Count == 0 ? 0 : 1;
