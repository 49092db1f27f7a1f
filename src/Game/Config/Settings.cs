namespace Windage.Config;

/// <summary>Values that can be changed without building the game: lines "key = value" in content/settings.txt.</summary>
public static class Settings
{
    private static readonly Lazy<Dictionary<string, string>> Values = new(Read);

    /// <summary>Empty when the file doesn't name the key.</summary>
    public static string Text(string key) => Values.Value.GetValueOrDefault(key, "");

    private static Dictionary<string, string> Read()
    {
        Dictionary<string, string> values = [];
        if (Resources.Content.Find("settings.txt") is { } file)
            foreach (string line in ContentFile.ReadLines(file))
                if (line.Length > 0 && line[0] != '#' && line.IndexOf('=') is > 0 and var middle)
                    values[line[..middle].Trim()] = line[(middle + 1)..].Trim();
        return values;
    }
}
