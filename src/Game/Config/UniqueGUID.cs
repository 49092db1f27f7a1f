using System.Text;

namespace Windage.Config;

/// <summary>Tells this install from others. Made when first asked for.</summary>
public sealed class UniqueGUID
{
    public const string UNIQUE_NAME = "id.bin";

    private readonly string path = DeviceInfo.PersisitFullPath(UNIQUE_NAME);
    private string? unique;

    public static UniqueGUID getInstance() => World.Current.Shared<UniqueGUID>();

    public bool isExist => File.Exists(path);

    /// <summary>32 hexadecimal digits.</summary>
    public string getUniqueIdetify() => unique ??= isExist ? ReadUniqueIdentify() : GenerateUniqueIdentify();

    public string ReadUniqueIdentify() => Utils.Md5(File.ReadAllText(path));

    public string GenerateUniqueIdentify()
    {
        string guid = Guid.NewGuid().ToString();
        saveToFile(guid);
        return Utils.Md5(guid);
    }

    public void saveToFile(string guid) => SafeFile.Write(path, Encoding.UTF8.GetBytes(guid));
}
