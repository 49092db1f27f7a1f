using System.Text.RegularExpressions;

namespace Windage.Services.StartUp;

/// <summary>Linux desktops know a program's name and icon from a file that says where the program lies. Only the program itself can know that.</summary>
public static partial class DesktopEntry
{
    /// <summary>Does nothing for a game that was not published, and where the file is as it should be.</summary>
    public static void Keep()
    {
        string icon = Path.Combine(AppContext.BaseDirectory, "Windage.png"), program = Environment.ProcessPath ?? "";
        if (!OperatingSystem.IsLinux() || !File.Exists(icon) || AppFolders.Lack is not null)
            return;
        // Menus leave out what TryExec doesn't find, so a deleted game leaves no trace in them.
        string text = $"""
            [Desktop Entry]
            Type=Application
            Name=Windage
            Comment=Hold your breath. Read the wind.
            Exec="{Special().Replace(program, @"\\$0").Replace("%", "%%")}"
            TryExec={program}
            Icon={icon}
            Categories=Game;ActionGame;
            StartupWMClass=Windage

            """;
        try
        {
            string file = Path.Combine(Directory.CreateDirectory(Path.Combine(Path.GetDirectoryName(AppFolders.OfUser)!, "applications")).FullName, "windage.desktop");
            if (!File.Exists(file) || File.ReadAllText(file) != text)
                File.WriteAllText(file, text);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Info($"the desktop's menu stays without the game: {e.Message}");
        }
    }

    [GeneratedRegex(@"[""`$\\]")]
    private static partial Regex Special();
}
