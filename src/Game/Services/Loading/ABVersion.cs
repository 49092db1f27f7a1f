namespace Windage.Services.Loading;

/// <summary>Which variant of the configuration this player has: files of the variant's folder replace the usual ones.</summary>
public sealed class ABVersion : Singleton<ABVersion>
{
    /// <summary>0 is the usual one. Set before the install.</summary>
    public int kindOfVersion { get; set; }

    private string VariantFolder => DeviceInfo.PersisitFullPath($"ReadWritePath/v{kindOfVersion}");

    public void overWriteCfg()
    {
        if (kindOfVersion < 1 || !Directory.Exists(VariantFolder))
            return;
        foreach (string file in Directory.EnumerateFiles(VariantFolder))
            File.Copy(file, Path.Combine(DataManager.DefaultPath, Path.GetFileName(file)), overwrite: true);
    }
}
