using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Windage.Profile;

/// <summary>Writes and reads small records, enciphered with a salt that each install makes for itself.</summary>
public sealed class LocalIOManager
{
    private const string SaltName = "salt.bin";
    private const int SaltLength = 14;

    private readonly Lazy<Crypto> crypto;

    public LocalIOManager()
    {
        Folder = DeviceInfo.PersistRootPath;
        byte[] salt = GetSalt(Path.Combine(Folder, SaltName));
        string phrase = Settings.Text("save.phrase");
        crypto = new Lazy<Crypto>(() => new Crypto(phrase, salt));
    }

    public static LocalIOManager Instance => World.Current.Shared<LocalIOManager>();

    public string Folder { get; }

    /// <summary>False when it could not be written; the log says why. Any thread may call.</summary>
    public bool WriteToLocalFileSystem(DataObject thing, bool encrypt)
    {
        try
        {
            SafeFile.Write(PathOf(thing), Encoding.UTF8.GetBytes(encrypt ? crypto.Value.EncryptStringAES(ToJson(thing)) : ToJson(thing)));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{thing.localFileName} could not be written: {e.Message}");
            return false;
        }
    }

    /// <summary>Fills the object from the newest good copy of its file. False when there is none; the object may then hold parts of a bad one.</summary>
    public bool ReadFromLocalFileSystem(DataObject thing, bool decrypt) => SafeFile.Read(PathOf(thing), data =>
    {
        try
        {
            string text = Encoding.UTF8.GetString(data);
            using JsonDocument json = JsonDocument.Parse(decrypt ? crypto.Value.DecryptStringAES(text) : text);
            thing.Read(json.RootElement);
            return true;
        }
        catch (Exception e) when (e is JsonException or FormatException or CryptographicException or InvalidOperationException)
        {
            Log.Error($"{thing.localFileName} is damaged: {e.Message}");
            return false;
        }
    }) is not null;

    private string PathOf(DataObject thing) => Path.Combine(Folder, thing.localFileName);

    private static string ToJson(DataObject thing)
    {
        using MemoryStream bytes = new();
        using (Utf8JsonWriter json = new(bytes))
            thing.Write(json);
        return Encoding.UTF8.GetString(bytes.GetBuffer(), 0, (int)bytes.Length);
    }

    // Without the salt of the first start nothing enciphered can be read again.
    private static byte[] GetSalt(string path)
    {
        byte[] salt = new byte[SaltLength];
        if (File.Exists(path))
        {
            byte[] known = File.ReadAllBytes(path);
            known.AsSpan(0, Math.Min(known.Length, SaltLength)).CopyTo(salt);
            return salt;
        }
        RandomNumberGenerator.Fill(salt);
        SafeFile.Write(path, salt);
        return salt;
    }
}
