namespace Windage.Engine.Scene;

public enum LogLevel : byte { Info, Warning, Error }

public readonly record struct LogLine(LogLevel Level, string Text);

/// <summary>Plain lines for the developer. Any thread may write.</summary>
public static class Log
{
    /// <summary>Off in tests and in the game as shipped: only warnings and errors reach the console then.</summary>
    public static bool Verbose { get; set; }

    /// <summary>Off for whoever gathers the lines, see <see cref="During"/>, and tells them in a way of its own.</summary>
    public static bool ToConsole { get; set; } = true;

    /// <summary>Each line, on the thread that writes it.</summary>
    public static event Action<LogLine>? Written;

    [ThreadStatic] private static List<LogLine>? heard;

    /// <summary>The lines that this thread writes while it does the work.</summary>
    public static IReadOnlyList<LogLine> During(Action work)
    {
        List<LogLine> lines = [];
        List<LogLine>? outer = heard;
        heard = lines;
        try
        {
            work();
        }
        finally
        {
            heard = outer;
        }
        return lines;
    }

    public static void Info(string text) => Write(LogLevel.Info, text);
    public static void Warn(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text) => Write(LogLevel.Error, text);

    private static void Write(LogLevel level, string text)
    {
        LogLine line = new(level, text);
        heard?.Add(line);
        Written?.Invoke(line);
        if (ToConsole && (level != LogLevel.Info || Verbose))
            Console.Error.WriteLine(level == LogLevel.Info ? text : $"{(level == LogLevel.Error ? "error" : "warning")}: {text}");
    }
}
