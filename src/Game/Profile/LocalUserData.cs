/*
 * Turns a LocalUser into the JSON of usr.bin and back. LocalUserManager is the way in: load passes
 * a new LocalUserData to LocalIOManager to be filled, and save passes one to be written. Write and
 * Read must agree on the keys and on the nesting under "user", or saved values are lost on the
 * next load.
 */
using System.Text.Json;

namespace Windage.Profile;

/// <summary>The file usr.bin.</summary>
public sealed class LocalUserData : DataObject
{
    public LocalUser user { get; init; } = new();

    public override Relevant KindOfRelevant => Relevant.DeviceRelevant;
    public override string localFileName => "usr.bin";

    public override void Write(Utf8JsonWriter json)
    {
        json.WriteStartObject();
        json.WriteStartObject("user");
        json.WriteNumber("mute", user.mute);
        json.WriteNumber("level", user.level);
        json.WriteNumber("levelPractice", user.levelPractice);
        json.WriteNumber("maxlevelAnimal", user.maxlevelAnimal);
        json.WriteStartArray("levelMedal");
        foreach (MedalData medal in user.levelMedal.Values)
        {
            json.WriteStartObject();
            json.WriteNumber("ID", medal.ID);
            json.WriteNumber("Medal", medal.Medal);
            json.WriteEndObject();
        }
        json.WriteEndArray();
        json.WriteEndObject();
        json.WriteEndObject();
    }

    public override void Read(JsonElement json)
    {
        // Without "user" the read fails before anything is changed.
        if (!json.TryGetProperty("user", out JsonElement from))
            throw new FormatException("it names no user");
        user.mute = (short)Number(from, "mute");
        user.level = Number(from, "level");
        user.levelPractice = Number(from, "levelPractice");
        user.maxlevelAnimal = Number(from, "maxlevelAnimal");
        // Medals already there would otherwise stay among those from the file. When an ID occurs
        // twice, the later medal wins.
        user.levelMedal.Clear();
        if (from.TryGetProperty("levelMedal", out JsonElement medals) && medals.ValueKind == JsonValueKind.Array)
            foreach (JsonElement medal in medals.EnumerateArray())
                user.levelMedal[Number(medal, "ID")] = new MedalData(Number(medal, "ID"), (short)Number(medal, "Medal"));
    }

    /// <summary>
    /// An absent key gives 0, while a value that is no whole number in the range of int throws.
    /// </summary>
    private static int Number(JsonElement json, string key) => json.TryGetProperty(key, out JsonElement value) ? value.GetInt32() : 0;
}

/// <summary>Reads and writes usr.bin.</summary>
public sealed class LocalUserManager
{
    private readonly LocalIOManager ioMgr = LocalIOManager.getInstance();

    /// <summary>A new player's when there is no good copy.</summary>
    public LocalUserData load()
    {
        // Read sets one field after another, so a failed read can leave this record half filled;
        // that is why a fresh one is returned then.
        LocalUserData data = new();
        return ioMgr.ReadFromLocalFileSystem(data, DataObject.AES_ENCRYPT) ? data : new LocalUserData();
    }

    public void save(LocalUserData data) => ioMgr.WriteToLocalFileSystem(data, DataObject.AES_ENCRYPT);
}
