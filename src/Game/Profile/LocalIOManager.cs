using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Windage.Profile;

/// <summary>Writes and reads small records, enciphered with a salt that each install makes for itself.</summary>
public sealed class LocalIOManager
{
    private const string SaltName = "salt.bin";
    private const int SaltLength = 14;

    private readonly Lock gate = new();
    private readonly string saltPath = DeviceInfo.PersisitFullPath(SaltName);
    private Crypto? crypto;

    public LocalIOManager() => NonAccountPath = AccountPath = DeviceInfo.PersistRootPath;

    public static LocalIOManager Instance => World.Current.Shared<LocalIOManager>();

    /// <summary>The folder of what goes with this computer.</summary>
    public string NonAccountPath { get; set; }

    /// <summary>For what goes with an account; the same folder as long as there are no accounts.</summary>
    public string AccountPath { get; set; }

    /// <summary>False when it could not be written; the log says why. Any thread may call.</summary>
    public bool WriteToLocalFileSystem(DataObject thing, bool encrypt) =>
        Try(thing, () => SafeFile.Write(PathOf(thing), Encoding.UTF8.GetBytes(TextOf(thing, encrypt))));

    /// <summary>Adds it to its file as one more line: a diary, which <see cref="loadValue"/> reads.</summary>
    public bool AppendToLocalFileSystem(DataObject thing, bool encrypt) =>
        // The line end comes first, so that a line torn by a crash spoils no other.
        Try(thing, () => File.AppendAllText(PathOf(thing), $"\n{TextOf(thing, encrypt)}"));

    /// <summary>One object for each line. Lines that can't be read are left out.</summary>
    public List<T> loadValue<T>(byte[] data, bool decrypt = false) where T : DataObject, new()
    {
        List<T> all = [];
        foreach (string line in Encoding.UTF8.GetString(data).Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            T thing = new();
            if (Fill(thing, line, decrypt) is null)
                all.Add(thing);
        }
        return all;
    }

    /// <summary>Fills the object from the newest good copy of its file. False when there is none; the object may then hold parts of a bad one.</summary>
    public bool ReadFromLocalFileSystem(DataObject thing, bool decrypt) =>
        SafeFile.Read(PathOf(thing), data => Fill(thing, Encoding.UTF8.GetString(data), decrypt)) is not null;

    /// <summary>Made on first use, so that a folder in which no salt can be kept fails a save and not the start.</summary>
    private Crypto Cipher
    {
        get
        {
            lock (gate)
                return crypto ??= new Crypto(Settings.Text("save.phrase"), GetSalt(saltPath));
        }
    }

    private static bool Try(DataObject thing, Action write)
    {
        try
        {
            write();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{thing.localFileName} could not be written: {e.Message}");
            return false;
        }
    }

    /// <summary>None when all went well, else what is wrong with the text.</summary>
    private string? Fill(DataObject thing, string text, bool decrypt)
    {
        try
        {
            using JsonDocument json = JsonDocument.Parse(decrypt ? Cipher.DecryptStringAES(text) : text);
            thing.Read(json.RootElement);
            return null;
        }
        catch (Exception e) when (e is JsonException or FormatException or CryptographicException or InvalidOperationException)
        {
            return e.Message;
        }
    }

    private string PathOf(DataObject thing) => Path.Combine(thing.KindOfRelevant == DataObject.Relevant.AccountRelevant ? AccountPath : NonAccountPath, thing.localFileName);

    private string TextOf(DataObject thing, bool encrypt) => encrypt ? Cipher.EncryptStringAES(ToJson(thing)) : ToJson(thing);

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
