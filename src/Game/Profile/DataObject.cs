using System.Text.Json;

namespace Windage.Profile;

/// <summary>A small record that is kept in a file of its own, as JSON.</summary>
public abstract class DataObject
{
    public abstract string localFileName { get; }

    public abstract void Write(Utf8JsonWriter json);

    /// <summary>Missing keys leave what is there.</summary>
    public abstract void Read(JsonElement json);
}
