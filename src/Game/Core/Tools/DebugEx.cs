using System.Diagnostics;

namespace Windage.Core.Tools;

/// <summary>Coloured lines for whoever debugs; builds for players leave the calls out.</summary>
public static class DebugEx
{
    public const string RED = "red", GREEN = "green", YELLOW = "yellow", PURPLE = "purple";

    [Conditional("DEBUG")]
    public static void Log(string message, string color) => Engine.Scene.Log.Info(Coloured(message, color));

    [Conditional("DEBUG")]
    public static void LogError(string message, string color) => Engine.Scene.Log.Error(Coloured(message, color));

    private static string Coloured(string message, string color) => $"<color={color}>{message}</color>";
}
