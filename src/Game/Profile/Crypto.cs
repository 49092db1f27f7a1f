using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Windage.Profile;

/// <summary>
/// Enciphers texts: AES with a key made from a phrase and a salt. The result is Base64 of the length of the start vector, the vector
/// and the cipher. It keeps curious hands off, no more: phrase and salt lie beside the file.
/// </summary>
public sealed class Crypto(string phrase, byte[] salt)
{
    private const int VectorLength = 16, Rounds = 1000, KeyLength = 32;

    private readonly byte[] key = Rfc2898DeriveBytes.Pbkdf2(phrase, salt, Rounds, HashAlgorithmName.SHA1, KeyLength);

    public string EncryptStringAES(string plainText)
    {
        using Aes aes = Aes.Create();
        aes.Key = key;
        byte[] cipher = aes.EncryptCbc(Encoding.UTF8.GetBytes(plainText), aes.IV);
        byte[] block = new byte[4 + VectorLength + cipher.Length];
        BinaryPrimitives.WriteInt32LittleEndian(block, VectorLength);
        aes.IV.CopyTo(block, 4);
        cipher.CopyTo(block, 4 + VectorLength);
        return Convert.ToBase64String(block);
    }

    /// <summary>Anything that was not enciphered with this phrase and salt ends in a <see cref="FormatException"/> or a <see cref="CryptographicException"/>.</summary>
    public string DecryptStringAES(string cipherText)
    {
        ReadOnlySpan<byte> block = Convert.FromBase64String(cipherText);
        ReadOnlySpan<byte> vector = ReadByteArray(ref block);
        if (vector.Length != VectorLength)
            throw new FormatException("Did not read byte array properly");
        using Aes aes = Aes.Create();
        aes.Key = key;
        return Encoding.UTF8.GetString(aes.DecryptCbc(block, vector));
    }

    /// <summary>Takes the next array, which stands behind its length, off the front.</summary>
    private static ReadOnlySpan<byte> ReadByteArray(ref ReadOnlySpan<byte> data)
    {
        if (!BinaryPrimitives.TryReadInt32LittleEndian(data, out int length))
            throw new FormatException("Stream did not contain properly formatted byte array");
        if (length < 0 || length > data.Length - 4)
            throw new FormatException("Did not read byte array properly");
        ReadOnlySpan<byte> bytes = data.Slice(4, length);
        data = data[(4 + length)..];
        return bytes;
    }
}
