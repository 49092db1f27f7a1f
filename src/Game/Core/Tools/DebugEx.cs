using System.Diagnostics;

namespace Windage.Core.Tools;

/// <summary>Coloured log lines for debugging; release builds leave the calls out.</summary>
public static class DebugEx
{
    public const string RED = "red", GREEN = "green", YELLOW = "yellow", PURPLE = "purple";

    [Conditional("DEBUG")]
    public static void Log(string message, string color) => Engine.Scene.Log.Info(Coloured(message, color));

    /// <summary>The same, with the object that it is about.</summary>
    [Conditional("DEBUG")]
    public static void Log(object message, SceneObject context, string color) => Log($"{message} ({context.PathFromRoot()})", color);

    [Conditional("DEBUG")]
    public static void LogError(string message, string color) => Engine.Scene.Log.Error(Coloured(message, color));

    /// <summary>Stops the game here if a debugger is attached.</summary>
    [Conditional("DEBUG")]
    public static void Break()
    {
        if (Debugger.IsAttached)
            Debugger.Break();
    }

    private static string Coloured(string message, string color) => $"<color={color}>{message}</color>";
}
