using Google.Protobuf;

namespace Windage.Profile;

/// <summary>
/// The one owner of what the game remembers of the player. Every change is in the file player.bin before the frame is shown in which it was
/// made, together with all others (<see cref="SaveFolder"/>), except where a comment says that it waits for the next one.
/// </summary>
public sealed partial class Player
{
    private readonly string file;
    private PlayerInfo info = new();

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
        if (SaveFolder.Current.Read(file, TakeOver) is null)
            info = NewPlayer();
        foreach (WeaponDefine row in Tables.Weapon)
            if (row.isCommon >= 1 && !info.Weapons.ContainsKey(row.id))
                info.Weapons.Add(row.id, WeaponState.Inactive);
        SaveInfo();
    }

    public void SaveInfo() => SaveFolder.Current.Change(file, () => info.ToByteArray());

    /// <summary>Forgets everything: he begins anew.</summary>
    public void ClearInfo()
    {
        info = NewPlayer();
        SaveInfo();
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

    /// <summary>What every player begins with, by its kind.</summary>
    private static readonly Dictionary<int, int> firstWeapons = new() { [(int)WeaponType.Riflt] = 34, [(int)WeaponType.Riflt_Range] = 1, [(int)WeaponType.Shotgun_Range] = 23 };

    /// <summary>-1 for a kind of which nobody begins with any.</summary>
    public static int FirstWeapon(WeaponType type) => firstWeapons.GetValueOrDefault((int)type, -1);

    private static PlayerInfo NewPlayer() => new()
    {
        WeaponsInUse = { firstWeapons },
        Weapons = { firstWeapons.ToDictionary(static first => first.Value, static _ => WeaponState.Own) },
        Hp = 5,
        ShotgunRangeRatio = 1,
        FirstLogin = true,
    };

    /// <summary>Called as Save(change): evaluating the argument makes the change.</summary>
    private void Save<T>(T _) => SaveInfo();
}
