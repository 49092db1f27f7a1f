using Google.Protobuf;

namespace Windage.Profile;

public static class PlayerInfoExtension
{
    /// <summary>Writes a profile as player.bin holds it.</summary>
    public static void Save(this PlayerInfo info, string path) => SafeFile.Write(path, info.ToByteArray());
}
