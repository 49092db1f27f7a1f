using System.Text;

namespace Windage.Config;

/// <summary>Tells this install from others. Made when first asked for.</summary>
public sealed class UniqueGUID
{
    public const string UNIQUE_NAME = "id.bin";

    private readonly string path = DeviceInfo.PersisitFullPath(UNIQUE_NAME);
    private string? unique;

    public static UniqueGUID getInstance() => World.Current.Shared<UniqueGUID>();

    /// <summary>32 hexadecimal digits.</summary>
    public string getUniqueIdetify() => unique ??= ReadUniqueIdentify() ?? GenerateUniqueIdentify();

    /// <summary>None before the first was made.</summary>
    public string? ReadUniqueIdentify() => SaveFolder.Current.Read(path, static _ => null) is { } guid ? Utils.Md5(Encoding.UTF8.GetString(guid)) : null;

    public string GenerateUniqueIdentify()
    {
        string guid = Guid.NewGuid().ToString();
        saveToFile(guid);
        return Utils.Md5(guid);
    }

    public void saveToFile(string guid) => SaveFolder.Current.Change(path, () => Encoding.UTF8.GetBytes(guid));
}
