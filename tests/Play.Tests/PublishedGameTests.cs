/*
 * Publishes the game as players get it and tries it outside the repository. The test checks the
 * size and content of the folder, runs the game into a battle with a home folder of its own, and
 * on Linux also deletes the content and expects a window that says so. For that last step it
 * starts this assembly as a program, whose "window" command comes back to WaitForWindow. The order
 * matters, since the game can't be played after its content is gone.
 */
using System.Diagnostics;
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Windage.Play.Tests;

/// <summary>What players get: a folder that needs neither .NET nor the sources.</summary>
[Trait("Category", "Slow")]
public sealed class PublishedGameTests : IDisposable
{
    /// <summary>
    /// In bytes, over every file of the published folder together.
    /// </summary>
    private const long LargestSize = 120_000_000;

    /// <summary>
    /// The game is published for the system that the test runs on, as it is started right here.
    /// </summary>
    private static readonly string OwnSystem = RuntimeInformation.RuntimeIdentifier;

    /// <summary>
    /// The home lies inside the folder, so deleting the folder clears away both.
    /// </summary>
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("windage-published-"), home;

    public PublishedGameTests() => home = folder.CreateSubdirectory("home");

    public void Dispose() => folder.Delete(recursive: true);

    [WindowFact]
    public void ItRunsByItselfAndSaysWhenAPartIsMissing()
    {
        string game = Path.Combine(folder.FullName, "game"), sources = WindowFactAttribute.Repository();
        // Names the Debug build of the content tool, which must have been built before. The value
        // holds a space, so it goes to dotnet as one argument of the list.
        string packer = $"-p:ContentTool=dotnet {Path.Combine(sources, ".build/bin/ContentTool/Debug/net10.0/Windage.ContentTool.dll")}";
        var (code, text) = WindowTests.Run(new ProcessStartInfo("dotnet", ["publish", Path.Combine(sources, "src/Game"), "-c", "Release", "-r", OwnSystem, "--self-contained", "-o", game, "-nologo", packer]));
        Assert.True(code == 0, text);
        Assert.InRange(new DirectoryInfo(game).EnumerateFiles("*", SearchOption.AllDirectories).Sum(static file => file.Length), 0, LargestSize);
        using (ZipArchive content = ZipFile.OpenRead(Directory.GetFiles(game, "content.zip", SearchOption.AllDirectories)[0]))
            Assert.Equal((true, false), (content.GetEntry("settings.txt") is not null, content.Entries.Any(static entry => entry.FullName.Contains("DevTools") || entry.Name.EndsWith(".md") || entry.Name == "Meadow.xml")));

        string program = Directory.GetFiles(game, OperatingSystem.IsWindows() ? "Windage.exe" : "Windage", SearchOption.AllDirectories)[0];
        // Into the first battle: what publishing wrongly left out of .NET would be missed there at the latest.
        string said = Run(WindowFactAttribute.OnScreen(program, ["--size", "640x1136", "--touch", "1.5 350 990", "--auto", "--measure", "6"]));
        Assert.StartsWith("start", said);
        Assert.DoesNotContain("error", said);
        // The player's file must turn up in the replaced home, which shows that the game has saved
        // and where.
        Assert.NotEmpty(home.GetFiles("player.bin", SearchOption.AllDirectories));

        // Windows are looked for by X11.
        if (!OperatingSystem.IsLinux())
            return;
        File.Delete(Path.Combine(game, "content.zip"));
        Run(WindowFactAttribute.OnScreen("dotnet", [typeof(PublishedGameTests).Assembly.Location, "window", "Windage has to stop", program]));
    }

    /// <summary>0 when the program opens a window of that title.</summary>
    public static int WaitForWindow(string title, string program)
    {
        using Process started = Process.Start(program);
        try
        {
            // Each try waits 100 milliseconds for the program to end, which also serves as the
            // pause: 300 tries are about 30 seconds. A program that ends sooner stops the loop,
            // and the answer is 1.
            for (int tries = 0; tries < 300 && !started.WaitForExit(100); tries++)
                if (DesktopMouse.Sees(title))
                    return 0;
            return 1;
        }
        finally
        {
            // Disposing a Process lets go of it without ending it, so it is killed here whatever
            // the answer.
            started.Kill();
            started.WaitForExit();
        }
    }

    private string Run(ProcessStartInfo start)
    {
        // Away from the repository, so nothing is found there by a relative path.
        start.WorkingDirectory = folder.FullName;
        // XDG variables go before HOME and would lead the game to the real user's folders. The
        // names are copied first, as the loop removes from what it reads.
        foreach (string name in start.Environment.Keys.Where(static name => name.StartsWith("XDG_", StringComparison.Ordinal)).ToArray())
            start.Environment.Remove(name);
        start.Environment[OperatingSystem.IsWindows() ? "LOCALAPPDATA" : "HOME"] = home.FullName;
        var (code, text) = WindowTests.Run(start);
        Assert.True(code == 0, text);
        return text;
    }
}
