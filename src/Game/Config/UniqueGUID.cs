using System.Text;

namespace Windage.Config;

/// <summary>Tells this install from others. Made when first asked for.</summary>
public sealed class UniqueGUID
{
    private string? unique;

    public static UniqueGUID Instance => World.Current.Shared<UniqueGUID>();

    /// <summary>32 hexadecimal digits.</summary>
    public string getUniqueIdetify()
    {
        if (unique is not null)
            return unique;
        string path = DeviceInfo.PersisitFullPath("id.bin");
        if (!File.Exists(path))
            SafeFile.Write(path, Encoding.UTF8.GetBytes(Guid.NewGuid().ToString()));
        return unique = Utils.Md5(File.ReadAllText(path));
    }
}
