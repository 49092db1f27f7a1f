/*
 * Runs the game, or this test assembly as a program, in a child process, and judges it by exit
 * code, printed text and the pictures it leaves. Play passes options to the game's own assembly,
 * while GoByMouse passes the name of a road and a folder for pictures to this one. Both go through
 * Run, which has WindowFactAttribute.OnScreen provide a screen where there is none.
 */
using System.Diagnostics;

namespace Windage.Play.Tests;

/// <summary>The game as a player starts it: a process of its own, in a window.</summary>
[Trait("Category", "Slow")]
public sealed class WindowTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so no two tests share this folder.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [WindowFact]
    public void ASceneIsDrawnInAWindowAndSavedAsAPicture()
    {
        string picture = Path.Combine(folder, "deer.png");
        var (code, text) = Play("--scene", "Model/creatures/deer", "--shot", picture, "--size", "320x568");
        Assert.True(code == 0, text);
        byte[] png = File.ReadAllBytes(picture);
        // A plain wall would pack into next to nothing.
        Assert.True(png.Length > 10_000, $"{png.Length} bytes: nothing was drawn");
    }

    [WindowFact]
    public void AMistypedOptionIsNamed()
    {
        var (code, text) = Play("--scene", "Nowhere");
        Assert.Equal(2, code);
        Assert.Contains("no test scene 'Nowhere'", text);
        (code, text) = Play("--quality", "9");
        Assert.Equal(2, code);
        Assert.Contains("--quality 9: not understood", text);
    }

    [WindowFact]
    public void ANewPlayerComesFromTheStartToTheSecondLevelByMouse() => GoByMouse("road", "shots", pictures: 8);

    [WindowFact]
    public void EverythingToWinIsFoundByMouse() => GoByMouse("prizes", "prizes", pictures: 9);

    [WindowFact]
    public void TheBackpackIsFoundByMouse() => GoByMouse("backpack", "backpack", pictures: 1);

    internal static void GoByMouse(string road, string folder, int pictures = 1)
    {
        // Its mouse speaks to X11.
        if (!OperatingSystem.IsLinux())
            return;
        // Tests in other classes may run at the same time, so each caller needs a folder name of
        // its own, or one run would delete another's pictures.
        string shots = Path.Combine(WindowFactAttribute.Repository(), ".build", folder);
        // Pictures left from an earlier run would count towards the minimum below.
        if (Directory.Exists(shots))
            Directory.Delete(shots, recursive: true);
        var (code, text) = Run(typeof(WindowTests), road, shots);
        Assert.True(code == 0, text);
        // Warnings are faults too.
        Assert.Equal("", text);
        Assert.InRange(Directory.GetFiles(shots).Length, pictures, int.MaxValue);
    }

    private static (int Code, string Text) Play(params string[] options) => Run(typeof(DevTools.LaunchOptions), options);

    private static (int Code, string Text) Run(Type program, params string[] options) => Run(WindowFactAttribute.OnScreen("dotnet", [program.Assembly.Location, .. options]));

    /// <summary>
    /// Returns standard output followed by standard error, so an empty text means that both stayed
    /// silent.
    /// </summary>
    internal static (int Code, string Text) Run(ProcessStartInfo start)
    {
        start.RedirectStandardError = start.RedirectStandardOutput = true;
        using Process game = Process.Start(start)!;
        // Read alongside standard output: if one pipe filled up unread, the child would block and
        // neither side would finish.
        Task<string> errors = game.StandardError.ReadToEndAsync();
        string text = game.StandardOutput.ReadToEnd() + errors.Result;
        game.WaitForExit();
        return (game.ExitCode, text);
    }
}
