using Google.Protobuf;

namespace Windage.Profile;

/// <summary>
/// Reads tables and a profile once on another thread while the window opens, so that the code is compiled before the start screen needs
/// it: that saves some fifty milliseconds.
/// </summary>
public static class WarmUp
{
    public static Task Begin()
    {
        string tables = Path.Combine(DataManager.DefaultPath, DataManager.FileName);
        return Task.Run(() =>
        {
            PlayerInfo player = new() { Weapons = { [1] = WeaponState.Own }, WeaponsInUse = { [1] = 1 }, Hp = 1 };
            PlayerInfo.Parser.ParseFrom(player.ToByteArray());
            Crypto crypto = new("phrase", new byte[14]);
            crypto.DecryptStringAES(crypto.EncryptStringAES("text"));
            if (!File.Exists(tables))
                return;
            try
            {
                TableData.Deserialize(File.ReadAllBytes(tables));
            }
            catch (Exception e) when (e is InvalidDataException or IOException or UnauthorizedAccessException)
            {
                // The real load says so.
            }
        });
    }
}
