namespace Windage.Profile;

/// <summary>The salt of this install's cipher: without that of the first start nothing enciphered can be read again.</summary>
public sealed class Salt
{
    public const string SALT_NAME = "salt.bin";
    public const int SALT_LENGTH = 14;

    private readonly string saltPath = DeviceInfo.PersisitFullPath(SALT_NAME);

    public bool isSaltExist => File.Exists(saltPath);

    public byte[] getSalt() => isSaltExist ? readSalt() : generateSalt();

    /// <summary>Bytes that a short file lacks are 0.</summary>
    public byte[] readSalt()
    {
        byte[] salt = new byte[SALT_LENGTH], known = File.ReadAllBytes(saltPath);
        known.AsSpan(0, Math.Min(known.Length, SALT_LENGTH)).CopyTo(salt);
        return salt;
    }

    public byte[] generateSalt()
    {
        byte[] salt = PseudoRandom.generateRandom(SALT_LENGTH);
        SafeFile.Write(saltPath, salt);
        return salt;
    }
}
