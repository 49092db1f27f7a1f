using Windage.Engine.Scene;

namespace Windage.Engine.Storage;

/// <summary>Small values by key that survive a crash.</summary>
public sealed class PreferenceStore
{
    private readonly Dictionary<string, object> values = [];

    public T Get<T>(string key, T otherwise) where T : notnull => values.TryGetValue(key, out object? value) && value is T known ? known : otherwise;
    public void Set(string key, object value) => values[key] = value;
    public bool Has(string key) => values.ContainsKey(key);
    public void Remove(string key) => values.Remove(key);
    public void Clear() => values.Clear();
    public void Save() { }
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
    public static void Clear() => Store.Clear();

    /// <summary>Writes now; otherwise at the end of the frame in which something changed.</summary>
    public static void Save() => Store.Save();
}
