namespace Windage.Profile;

/// <summary>Which variant of the configuration this player has: files of the variant's folder replace the usual ones.</summary>
public sealed class ABVersion
{
    /// <summary>0 is the usual one. Set before the install.</summary>
    public int kindOfVersion
    {
        get => DataManager.Instance.Variant;
        set => DataManager.Instance.Variant = value;
    }

    private string VariantFolder => DeviceInfo.PersisitFullPath($"ReadWritePath/v{kindOfVersion}");

    /// <summary>The variant's folder, or the usual one when it has none.</summary>
    public string abVerCfgPath => kindOfVersion > 0 && Directory.Exists(VariantFolder) ? VariantFolder : DataManager.DefaultPath;

    /// <summary>Draws one of so many variants from the player's id: always the same for the same player.</summary>
    public void calculate(string uuid, int numOfVerKinds) => kindOfVersion = numOfVerKinds < 2 ? 0 : uuid.Sum(static letter => (int)letter) % numOfVerKinds;

    /// <summary>Bundles of the variant replace those of the same name, in each folder that has a variant.</summary>
    public void overWriteAB()
    {
        if (kindOfVersion < 1)
            return;
        foreach (string folder in Directory.EnumerateDirectories(DeviceInfo.PersistRootPath))
            if (Path.Combine(folder, $"v{kindOfVersion}") is var variant && Directory.Exists(variant))
                foreach (string file in Directory.EnumerateFiles(variant, "*.ab"))
                    File.Copy(file, Path.Combine(folder, Path.GetFileName(file)), overwrite: true);
    }

    public void overWriteCfg()
    {
        string variant = abVerCfgPath;
        if (variant == DataManager.DefaultPath)
            return;
        foreach (string file in Directory.EnumerateFiles(variant))
            File.Copy(file, Path.Combine(DataManager.DefaultPath, Path.GetFileName(file)), overwrite: true);
    }
}
