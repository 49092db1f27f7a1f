using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Windage.Profile;

/// <summary>Keeps small records as JSON, enciphered if asked to.</summary>
public sealed class SharedPrefs
{
    private readonly Salt salt = new();
    private Crypto? crypto;

    private Crypto Cipher => crypto ??= new Crypto(Settings.Text("save.phrase"), salt.getSalt());

    /// <summary>Saves the record as it is at the end of this frame.</summary>
    public void saveValue(string path, DataObject thing, bool encrypt)
    {
        Crypto? cipher = encrypt ? Cipher : null;
        SaveFolder.Current.Change(path, () => Encoding.UTF8.GetBytes(ToText(thing, cipher)));
    }

    /// <summary>Adds a line to a diary, which the other <see cref="loadValue{T}"/> reads. False when it could not be written; the log says why.</summary>
    public bool appendValue(string path, DataObject thing, bool encrypt)
    {
        try
        {
            // The line end comes first, so that a line torn by a crash spoils no other.
            File.AppendAllText(path, $"\n{ToText(thing, encrypt ? Cipher : null)}");
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{thing.localFileName} could not be written: {e.Message}");
            return false;
        }
    }

    /// <summary>Fills the object from the newest good copy of its file. False when there is none; the object may then hold parts of a bad one.</summary>
    public bool loadValue(string path, DataObject thing, bool decrypt) =>
        SaveFolder.Current.Read(path, data => Fill(thing, Encoding.UTF8.GetString(data), decrypt)) is not null;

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

    private static string ToText(DataObject thing, Crypto? cipher)
    {
        using MemoryStream bytes = new();
        using (Utf8JsonWriter json = new(bytes))
            thing.Write(json);
        string text = Encoding.UTF8.GetString(bytes.GetBuffer(), 0, (int)bytes.Length);
        return cipher?.EncryptStringAES(text) ?? text;
    }
}
