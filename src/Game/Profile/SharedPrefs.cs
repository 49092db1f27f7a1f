using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Windage.Profile;

/// <summary>Writes small records as JSON and reads them again, enciphered if asked to. Any thread may call.</summary>
public sealed class SharedPrefs
{
    private readonly Lock gate = new();
    private readonly Salt salt = new();
    private Crypto? crypto;

    /// <summary>Made on first use, so that a folder in which no salt can be kept fails a save and not the start.</summary>
    private Crypto Cipher
    {
        get
        {
            lock (gate)
                return crypto ??= new Crypto(Settings.Text("save.phrase"), salt.getSalt());
        }
    }

    /// <summary>False when it could not be written; the log says why.</summary>
    /// <param name="append">Adds a line to the file: a diary, which the other <see cref="loadValue{T}"/> reads.</param>
    public bool saveValue(string path, DataObject thing, bool encrypt, bool append = false)
    {
        try
        {
            string text = encrypt ? Cipher.EncryptStringAES(ToJson(thing)) : ToJson(thing);
            // The line end comes first, so that a line torn by a crash spoils no other.
            if (append)
                File.AppendAllText(path, $"\n{text}");
            else
                SafeFile.Write(path, Encoding.UTF8.GetBytes(text));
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
        SafeFile.Read(path, data => Fill(thing, Encoding.UTF8.GetString(data), decrypt)) is not null;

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

    private static string ToJson(DataObject thing)
    {
        using MemoryStream bytes = new();
        using (Utf8JsonWriter json = new(bytes))
            thing.Write(json);
        return Encoding.UTF8.GetString(bytes.GetBuffer(), 0, (int)bytes.Length);
    }
}
