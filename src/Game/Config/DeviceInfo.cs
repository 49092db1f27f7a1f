using Microsoft.Win32;

namespace Windage.Config;

/// <summary>Where the game's files are, and what the system tells about the computer.</summary>
public static class DeviceInfo
{
    /// <summary>The folder of every file that the game writes: this user's own.</summary>
    public static string PersistRootPath => AppFolders.Data;

    /// <summary>Files that come with the program and are only read: beside its content, which a Mac keeps apart from code.</summary>
    public static string StreamingPath =>
        Path.GetFileName(Resources.Content.Root) == ContentFile.ArchiveName ? Path.GetDirectoryName(Resources.Content.Root)! : AppContext.BaseDirectory;

    /// <summary>Tells this install from others.</summary>
    public static string GUID => UniqueGUID.getInstance().getUniqueIdetify();

    /// <summary>The computer as its maker calls it.</summary>
    public static string Model => Ask("/sys/class/dmi/id/product_name", @"HARDWARE\DESCRIPTION\System\BIOS", "SystemProductName");

    public static string PersisitFullPath(string fileName) => Path.Combine(PersistRootPath, fileName);

    /// <summary>Tells this computer from others. Its own id stays here: this is a digest.</summary>
    public static string GetDeviceUniqueID() =>
        Utils.Md5(Ask("/etc/machine-id", @"SOFTWARE\Microsoft\Cryptography", "MachineGuid") is { Length: > 0 } id ? id : Environment.MachineName);

    // Empty where the system keeps it to itself.
    private static string Ask(string file, string registryKey, string name)
    {
        if (OperatingSystem.IsWindows())
            return Registry.GetValue($@"HKEY_LOCAL_MACHINE\{registryKey}", name, null) as string ?? "";
        try
        {
            return File.Exists(file) ? File.ReadAllText(file).Trim() : "";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return "";
        }
    }
}
