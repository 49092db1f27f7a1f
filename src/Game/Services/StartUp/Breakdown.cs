/*
 * Turns a fatal error into a notice for the player and then ends the process. Watch hooks
 * unhandled exceptions and checks for a library on Linux; Stop, which other code may also call
 * directly, has Explain choose the words by the type of the innermost error.
 */
using System.Reflection;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Windage.Services.StartUp;

/// <summary>What the player is told when an error ends the game.</summary>
public static partial class Breakdown
{
    public static void Watch()
    {
        // The handler runs on the thread that failed, so the id is taken here for comparison.
        // Watch must therefore be called by the thread that may draw.
        int main = Environment.CurrentManagedThreadId;
        // Hooked up before the library check below, so that the exception thrown there is reported
        // too if nobody catches it.
        AppDomain.CurrentDomain.UnhandledException += (_, fault) =>
        {
            Exception error = (Exception)fault.ExceptionObject;
            Console.Error.WriteLine(error);
            Stop(error, canDraw: Environment.CurrentManagedThreadId == main);
        };
        // .NET ends the program without a chance to speak when it finds none.
        if (OperatingSystem.IsLinux() && !Array.Exists(["3", "1.1"], static version => NativeLibrary.TryLoad($"libssl.so.{version}", out _)))
            throw new DllNotFoundException("library 'OpenSSL'\nlibssl.so.3: cannot open");
    }

    public static void Stop(Exception error, bool canDraw = true)
    {
        Notice.Show("Windage has to stop", Explain(error), canDraw);
        // Exit does not return, so the notice has to come first and nothing after a call of Stop
        // is run.
        Environment.Exit(1);
    }

    private static string Explain(Exception error)
    {
        // Wrappers hide the type that the switch goes by: a failed task's AggregateException
        // around an IOException becomes that IOException. A wrapper with nothing inside ends the
        // loop and is explained as it is.
        while (error is TypeInitializationException or TargetInvocationException or AggregateException && error.InnerException is { } inner)
            error = inner;
        const string Incomplete = "Some of the game's files are missing or damaged. If it came in a .zip, unpack all of it and start it from there. Else please install it again.\n\n";
        // The arm with the condition must stay ahead of the plain DllNotFoundException. Watch's
        // own message matches it, with libssl.so.3 as group 2, so the player is asked for a
        // package and not for a new installation.
        return error switch
        {
            DllNotFoundException when Needed().Match(error.Message) is { Success: true } needed => $"The game needs {needed.Groups[2].Value}, which this system lacks. Please install the package that brings it.",
            DllNotFoundException => $"{Incomplete}It is without {error.Message.Split('\'').ElementAtOrDefault(1) ?? MissingFile ?? "one of them"}.",
            IOException or InvalidDataException or ContentException or BadImageFormatException => Incomplete + error.Message,
            UnauthorizedAccessException => $"A file of yours can't be used, perhaps because it belongs to another user. Make it yours again, then start anew.\n\n{error.Message}",
            _ => $"An error that nobody foresaw: {error.Message}",
        };
    }

    // Published for Windows, .NET doesn't say which.
    private static string? MissingFile =>
        Array.Find(["raylib.dll", "libSkiaSharp.dll", "libHarfBuzzSharp.dll"], static file => !File.Exists(Path.Combine(AppContext.BaseDirectory, file)));

    // A library of ours is there, and another that it needs is not.
    [GeneratedRegex(@"library '([^']+)'.*?^(?!(?:lib)?\1)([^\s/]+\.so[.\d]*): cannot open", RegexOptions.Multiline | RegexOptions.Singleline)]
    private static partial Regex Needed();
}
