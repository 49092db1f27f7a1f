using Google.Protobuf;

namespace Windage.Profile;

/// <summary>
/// The one owner of what the game remembers of the player. Every change is in the file player.bin before the changing call returns,
/// except where a comment says that it waits for the next one.
/// </summary>
public sealed partial class Player
{
    private readonly string file;
    private PlayerInfo info = new();

    // What the file holds now, so that a save without a change costs no write.
    private byte[] written = [], fresh = [];
    private int writtenLength = -1;

    public Player() : this(DeviceInfo.PersisitFullPath("player.bin")) { }

    public Player(string persistFile)
    {
        file = persistFile;
        LoadInfo();
    }

    /// <summary>First used after the tables are loaded.</summary>
    public static Player instance => World.Current.Shared<Player>();

    public PlayerProxy playerProxy => PlayerProxy.Instance;

    /// <summary>What is muted, kept by the proxy.</summary>
    public short MuteType { get => playerProxy.MuteType; set => playerProxy.MuteType = value; }

    private static TableData Tables => DataManager.Instance.csvData;

    public void LoadInfo()
    {
        if (SafeFile.Read(file, TakeOver) is not { } known)
            info = NewPlayer();
        else if (File.Exists(file))
            // The file itself was good, not only its copy: no need to write it unless something is added.
            (written, writtenLength) = (known, known.Length);
        foreach (WeaponDefine row in Tables.Weapon)
            if (row.isCommon >= 1 && !info.Weapons.ContainsKey(row.id))
                info.Weapons.Add(row.id, WeaponState.Inactive);
        SaveInfo();
    }

    public void SaveInfo()
    {
        int length = info.CalculateSize();
        if (fresh.Length < length)
            fresh = new byte[length * 2];
        info.WriteTo(fresh.AsSpan(0, length));
        if (length == writtenLength && fresh.AsSpan(0, length).SequenceEqual(written.AsSpan(0, length)))
            return;
        try
        {
            SafeFile.Write(file, fresh.AsSpan(0, length));
            (written, fresh) = (fresh, written);
            writtenLength = length;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            writtenLength = -1;
            Log.Error($"the player's progress could not be saved: {e.Message}");
        }
    }

    /// <summary>Forgets everything; the next start finds a new player.</summary>
    public void ClearInfo()
    {
        info = new PlayerInfo();
        SaveInfo();
        File.Delete(SafeFile.BackupOf(file));
    }

    /// <summary>None when all went well, else what is wrong.</summary>
    private string? TakeOver(byte[] data)
    {
        try
        {
            PlayerInfo read = PlayerInfo.Parser.ParseFrom(data);
            // Many bytes parse as some message, but every profile ever written knows weapons.
            if (read.Weapons.Count == 0)
                return "it knows no weapons";
            info = read;
            return null;
        }
        catch (InvalidProtocolBufferException e)
        {
            return e.Message;
        }
    }

    private static PlayerInfo NewPlayer() => new()
    {
        WeaponsInUse = { [(int)WeaponType.Riflt] = 34, [(int)WeaponType.Riflt_Range] = 1, [(int)WeaponType.Shotgun_Range] = 23 },
        Weapons = { [34] = WeaponState.Own, [1] = WeaponState.Own, [23] = WeaponState.Own },
        Hp = 5,
        ShotgunRangeRatio = 1,
        FirstLogin = true,
    };

    /// <summary>Called as Save(change): evaluating the argument makes the change.</summary>
    private void Save<T>(T _) => SaveInfo();
}
