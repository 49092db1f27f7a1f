namespace Windage.Engine.Storage;

/// <summary>Where this user's files go on this system.</summary>
public static class AppFolders
{
    private static string? data;

    /// <summary>Set before the game starts, by tests and by <c>--data</c>.</summary>
    public static string Data
    {
        get => data ??= Make(Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Windage"));
        set => data = Make(value);
    }

    /// <summary>May be emptied at any time: computed pictures, unpacked things.</summary>
    public static string Cache => Make(Path.Combine(Data, "cache"));

    private static string Make(string folder) => Directory.CreateDirectory(folder).FullName;
}
