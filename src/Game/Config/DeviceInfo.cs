namespace Windage.Config;

/// <summary>Where the game's files lie.</summary>
public static class DeviceInfo
{
    /// <summary>The folder of every file that the game writes: this user's own.</summary>
    public static string PersistRootPath => AppFolders.Data;

    /// <summary>Files that come with the program and are only read.</summary>
    public static string StreamingPath => AppContext.BaseDirectory;

    public static string PersisitFullPath(string fileName) => Path.Combine(PersistRootPath, fileName);
}
