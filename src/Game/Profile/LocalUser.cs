using System.Text.Json;

namespace Windage.Profile;

/// <summary>The best medal won on a level, as a <see cref="ShootPhase"/>.</summary>
public sealed record MedalData(int ID, short Medal);

/// <summary>The file usr.bin: what is muted, how far the player got, and the medals.</summary>
public sealed class LocalUser : DataObject
{
    public short mute;
    public int level, levelPractice, maxlevelAnimal;

    /// <summary>By level, in the order in which they were first won.</summary>
    public Dictionary<int, MedalData> levelMedal { get; private init; } = [];

    public Hand hand => Hand.RightHand;

    public override Relevant KindOfRelevant => Relevant.DeviceRelevant;
    public override string localFileName => "usr.bin";

    /// <summary>A copy for the worker to write while the game goes on.</summary>
    public LocalUser Snapshot() => new()
    {
        mute = mute, level = level, levelPractice = levelPractice, maxlevelAnimal = maxlevelAnimal, levelMedal = new Dictionary<int, MedalData>(levelMedal),
    };

    public override void Write(Utf8JsonWriter json)
    {
        json.WriteStartObject();
        json.WriteStartObject("user");
        json.WriteNumber("mute", mute);
        json.WriteNumber("level", level);
        json.WriteNumber("levelPractice", levelPractice);
        json.WriteNumber("maxlevelAnimal", maxlevelAnimal);
        json.WriteStartArray("levelMedal");
        foreach (MedalData medal in levelMedal.Values)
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
        if (!json.TryGetProperty("user", out JsonElement user))
            throw new FormatException("it names no user");
        mute = (short)Number(user, "mute");
        level = Number(user, "level");
        levelPractice = Number(user, "levelPractice");
        maxlevelAnimal = Number(user, "maxlevelAnimal");
        levelMedal.Clear();
        if (user.TryGetProperty("levelMedal", out JsonElement medals) && medals.ValueKind == JsonValueKind.Array)
            foreach (JsonElement medal in medals.EnumerateArray())
                levelMedal[Number(medal, "ID")] = new MedalData(Number(medal, "ID"), (short)Number(medal, "Medal"));
    }

    private static int Number(JsonElement json, string key) => json.TryGetProperty(key, out JsonElement value) ? value.GetInt32() : 0;
}
