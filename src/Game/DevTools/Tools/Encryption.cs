/*
 * Packs an archive under a phrase and opens it again. A pack is 16 bytes of salt, 16 of start
 * vector, then the enciphered archive; Pack writes this order and DecryptData reads it, both
 * getting their key from CipherOf. ProcessDecryption joins DecryptData and UnzipData and turns
 * their expected failures into null.
 */
using System.IO.Compression;
using System.Security.Cryptography;

namespace Windage.DevTools.Tools;

/// <summary>Packs of settings (.res): a salt, a start vector, and an enciphered zip archive.</summary>
public static class Encryption
{
    /// <summary>
    /// IV_SIZE is the length of the salt too. Changing any of these makes existing packs
    /// unreadable.
    /// </summary>
    private const int IV_SIZE = 16, KeySize = 16, Rounds = 1000;

    /// <summary>The files by their names without folder and extension, in their order; none when the pack is damaged or the phrase another.</summary>
    public static Dictionary<string, MemoryStream>? ProcessDecryption(byte[] data, string phrase)
    {
        try
        {
            MemoryStream archive = new();
            DecryptData(archive, new MemoryStream(data), phrase);
            return UnzipData(archive);
        }
        catch (Exception e) when (e is CryptographicException or InvalidDataException or ArgumentException or EndOfStreamException)
        {
            return null;
        }
    }

    public static void DecryptData(MemoryStream result, Stream source, string phrase)
    {
        // A source shorter than these 32 bytes throws EndOfStreamException.
        byte[] salt = new byte[IV_SIZE], start = new byte[IV_SIZE];
        source.ReadExactly(salt);
        source.ReadExactly(start);
        using Aes cipher = CipherOf(phrase, salt);
        cipher.IV = start;
        // Another phrase mostly shows here as wrong padding, otherwise later as an archive that
        // can't be read. The source is closed along with this stream.
        using (CryptoStream clear = new(source, cipher.CreateDecryptor(), CryptoStreamMode.Read))
            clear.CopyTo(result);
        result.Position = 0;
    }

    /// <summary>Two files of one name are an <see cref="ArgumentException"/>.</summary>
    public static Dictionary<string, MemoryStream> UnzipData(MemoryStream stream)
    {
        Dictionary<string, MemoryStream> files = [];
        using ZipArchive archive = new(stream);
        foreach (ZipArchiveEntry entry in archive.Entries)
        {
            using Stream packed = entry.Open();
            // Copied into memory because the entry can't be read once the archive is closed.
            MemoryStream file = new();
            packed.CopyTo(file);
            file.Position = 0;
            files.Add(Path.GetFileNameWithoutExtension(entry.Name), file);
        }
        return files;
    }

    public static byte[] Pack(byte[] archive, string phrase)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(IV_SIZE);
        using Aes cipher = CipherOf(phrase, salt);
        // The cipher makes a random start vector itself. An archive of 100 bytes is padded to 112,
        // so its pack has 144.
        return [.. salt, .. cipher.IV, .. cipher.EncryptCbc(archive, cipher.IV)];
    }

    private static Aes CipherOf(string phrase, byte[] salt)
    {
        Aes cipher = Aes.Create();
        cipher.Key = Rfc2898DeriveBytes.Pbkdf2(phrase, salt, Rounds, HashAlgorithmName.SHA1, KeySize);
        return cipher;
    }
}
