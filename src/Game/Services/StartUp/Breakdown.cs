using Windage.Engine.Assets;
using Windage.Engine.Rendering;

namespace Windage.Services.StartUp;

/// <summary>What the player is told when an error ends the game.</summary>
public static class Breakdown
{
    public static void Watch()
    {
        int main = Environment.CurrentManagedThreadId;
        AppDomain.CurrentDomain.UnhandledException += (_, fault) =>
        {
            Exception error = (Exception)fault.ExceptionObject;
            Console.Error.WriteLine(error);
            Notice.Show("Windage has to stop", Explain(error), canDraw: Environment.CurrentManagedThreadId == main);
            Environment.Exit(1);
        };
    }

    private static string Explain(Exception error)
    {
        while (error is TypeInitializationException or AggregateException && error.InnerException is { } inner)
            error = inner;
        return error switch
        {
            IOException or InvalidDataException or ContentException or DllNotFoundException or BadImageFormatException =>
                $"Some of the game's files are missing or damaged. Please install it again.\n\n{error.Message}",
            _ => $"An error that nobody foresaw: {error.Message}",
        };
    }
}
