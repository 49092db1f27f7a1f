namespace Windage.Services.Loading;

/// <summary>A settings file that comes with the program in several versions.</summary>
public abstract class ConfigBase
{
    /// <summary>0 is the usual one.</summary>
    public static readonly PerGame<int> curVersion = new(0);

    public static string versionPath => curVersion == 0 ? "ReadWritePath/Config/" : $"ReadWritePath/v{curVersion}/";
    public string configPath => "ReadWritePath/Config/" + configFileName;
    public abstract string configFileName { get; }

    public abstract void loadFromConfig();

    /// <summary>The player's folder when the file is installed there, else where the program lies.</summary>
    public static string getBasePath(string fileName) => File.Exists(DeviceInfo.PersisitFullPath(fileName)) ? DeviceInfo.PersisitFullPath(fileName) : Path.Combine(DeviceInfo.StreamingPath, fileName);

    /// <summary>The same for the folder of the present version.</summary>
    public static string getBasePath()
    {
        string installed = DeviceInfo.PersisitFullPath(versionPath);
        return Directory.Exists(installed) && Directory.EnumerateFiles(installed).Any() ? DeviceInfo.PersistRootPath : DeviceInfo.StreamingPath;
    }

    public override string ToString() => Path.Combine(getBasePath(), versionPath + configFileName);
}
