using System.Globalization;
using System.Text;
using Windage.Engine.Scene;

namespace Windage.Engine.Storage;

/// <summary>
/// Small values by key that survive a crash: saved within a second, or together with the next thing that can't wait (<see cref="SaveFolder"/>).
/// Without a file they live as long as the world.
/// </summary>
public sealed class PreferenceStore
{
    private const string Heading = "windage preferences 1", Ending = "end";

    private readonly Dictionary<string, object> values = [];
    private readonly string? file;

    public PreferenceStore() { }

    private PreferenceStore(string file)
    {
        this.file = file;
        // A damaged file leaves what could be read of it.
        if (SaveFolder.Current.Read(file, data => TryParse(data) ? null : "these are no preferences") is null)
            values.Clear();
    }

    /// <summary>Keeps the running world's preferences in this file.</summary>
    public static PreferenceStore Open(string file) => World.Current.Share(new PreferenceStore(file));

    /// <summary>The value under this key when it is of that type.</summary>
    public T Get<T>(string key, T otherwise) where T : notnull => values.TryGetValue(key, out object? value) && value is T known ? known : otherwise;

    public void Set(string key, object value)
    {
        if (values.TryGetValue(key, out object? old) && old.Equals(value))
            return;
        values[key] = value;
        Save(within: 1);
    }

    public bool Has(string key) => values.ContainsKey(key);

    public void Remove(string key)
    {
        if (values.Remove(key))
            Save(within: 1);
    }

    public void Save(float within = 0)
    {
        if (file is not null)
            SaveFolder.Current.Change(file, () => Encoding.UTF8.GetBytes(ToText()), within);
    }

    // One value a line: kind, key, value. The last line tells a whole file from a cut one.
    private string ToText()
    {
        StringBuilder text = new(Heading + '\n');
        foreach (var (key, value) in values)
            text.Append(value switch { int => 'i', float => 'f', _ => 't' }).Append('\t').Append(Escape(key)).Append('\t')
                .Append(Escape(Convert.ToString(value, CultureInfo.InvariantCulture)!)).Append('\n');
        return text.Append(Ending).Append('\n').ToString();
    }

    private bool TryParse(byte[] data)
    {
        values.Clear();
        string[] lines = Encoding.UTF8.GetString(data).Split('\n');
        if (lines is not [Heading, .., Ending, ""])
            return false;
        foreach (string line in lines.AsSpan(1, lines.Length - 3))
        {
            if (line.Split('\t') is not [var kind, var key, var text])
                return false;
            object? value = kind switch
            {
                "i" => int.TryParse(text, CultureInfo.InvariantCulture, out int i) ? i : null,
                "f" => float.TryParse(text, CultureInfo.InvariantCulture, out float f) ? f : null,
                "t" => Unescape(text),
                _ => null,
            };
            if (value is null)
                return false;
            values[Unescape(key)] = value;
        }
        return true;
    }

    private static string Escape(string text) => text.AsSpan().IndexOfAny('\\', '\t', '\n') < 0 ? text
        : text.Replace("\\", "\\\\").Replace("\t", "\\t").Replace("\n", "\\n");

    private static string Unescape(string text)
    {
        if (!text.Contains('\\'))
            return text;
        StringBuilder plain = new();
        for (int i = 0; i < text.Length; i++)
            plain.Append(text[i] != '\\' || i + 1 == text.Length ? text[i] : text[++i] switch { 't' => '\t', 'n' => '\n', var other => other });
        return plain.ToString();
    }
}

/// <summary>The running world's preferences.</summary>
public static class Preferences
{
    private static PreferenceStore Store => World.Current.Shared<PreferenceStore>();

    public static int GetInt(string key, int otherwise = 0) => Store.Get(key, otherwise);
    public static float GetFloat(string key, float otherwise = 0) => Store.Get(key, otherwise);
    public static string GetText(string key, string otherwise = "") => Store.Get(key, otherwise);
    public static void SetInt(string key, int value) => Store.Set(key, value);
    public static void SetFloat(string key, float value) => Store.Set(key, value);
    public static void SetText(string key, string value) => Store.Set(key, value);
    public static bool Has(string key) => Store.Has(key);
    public static void Remove(string key) => Store.Remove(key);

    /// <summary>They are saved with this frame, for what must not wait.</summary>
    public static void Save() => Store.Save();
}
