using System.Diagnostics;

namespace Windage.Play.Tests;

/// <summary>A test that needs a screen: the desktop, or on Linux a virtual one. Skipped where there is neither.</summary>
public sealed class WindowFactAttribute : FactAttribute
{
    private static readonly bool NeedsVirtualScreen = OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is null or "";

    public WindowFactAttribute()
    {
        if (NeedsVirtualScreen && !File.Exists("/usr/bin/Xvfb"))
            Skip = "needs a desktop, or the package xvfb";
    }

    /// <summary>How to start a program so that it has a screen.</summary>
    public static ProcessStartInfo OnScreen(string program, string[] arguments) =>
        NeedsVirtualScreen ? new ProcessStartInfo(Path.Combine(Repository(), ".ci/virtual-screen"), [program, .. arguments]) : new ProcessStartInfo(program, arguments);

    public static string Repository()
    {
        string? at = AppContext.BaseDirectory;
        while (at is not null && !File.Exists(Path.Combine(at, "Windage.slnx")))
            at = Path.GetDirectoryName(at);
        return at ?? throw new DirectoryNotFoundException("the tests run outside the repository");
    }
}
