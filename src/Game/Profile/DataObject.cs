using System.Text.Json;

namespace Windage.Profile;

/// <summary>A small record that is kept in a file of its own, as JSON.</summary>
public abstract class DataObject
{
    /// <summary>Whether a file is enciphered.</summary>
    public const bool AES_ENCRYPT = true, NO_ENCRYPT = false;

    /// <summary>Whether it goes with the player's account or with this computer.</summary>
    public enum Relevant { AccountRelevant, DeviceRelevant }

    public abstract Relevant KindOfRelevant { get; }

    public abstract string localFileName { get; }

    public abstract void Write(Utf8JsonWriter json);

    /// <summary>Missing keys leave what is there.</summary>
    public abstract void Read(JsonElement json);
}
