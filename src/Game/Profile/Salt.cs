namespace Windage.Profile;

/// <summary>The salt of this install's cipher: without that of the first start nothing enciphered can be read again.</summary>
public sealed class Salt
{
    public const string SALT_NAME = "salt.bin";
    public const int SALT_LENGTH = 14;

    private readonly string saltPath = DeviceInfo.PersisitFullPath(SALT_NAME);

    /// <summary>That of the first start, when it is made.</summary>
    public byte[] getSalt() => readSalt() ?? generateSalt();

    /// <summary>Bytes that a short file lacks are 0. None when there is no file.</summary>
    public byte[]? readSalt()
    {
        byte[]? known = SaveFolder.Current.Read(saltPath, static _ => null);
        if (known is not null && known.Length != SALT_LENGTH)
            Array.Resize(ref known, SALT_LENGTH);
        return known;
    }

    public byte[] generateSalt()
    {
        byte[] salt = PseudoRandom.generateRandom(SALT_LENGTH);
        SaveFolder.Current.Change(saltPath, () => salt);
        return salt;
    }
}
