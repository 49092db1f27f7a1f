using Windage.Engine.Assets;

namespace Windage.Engine.Audio;

/// <summary>
/// Which files stand for a sound: "name.ogg", or "name_1.ogg" and on; sounds/names.txt gives more names to ask by, sounds/mix.txt says how
/// the sounds are balanced.
/// </summary>
internal static class SoundNames
{
    private static Dictionary<string, string>? meant;
    private static Dictionary<string, Balance>? mix;

    public static IReadOnlyList<string> FilesOf(string name)
    {
        ContentFolder content = Resources.Content;
        name = Meant(name);
        if (content.Find($"sounds/{name}.ogg") is { } only)
            return [only];
        List<string> files = [];
        while (content.Find($"sounds/{name}_{files.Count + 1}.ogg") is { } next)
            files.Add(next);
        return files;
    }

    public static Balance BalanceOf(string name)
    {
        mix ??= Resources.Content.ReadPairs("sounds/mix.txt").ToDictionary(static p => p.Key, static p => Balance.Parse(p.Value) ?? Balance.Even, StringComparer.OrdinalIgnoreCase);
        return mix.GetValueOrDefault(Meant(name), Balance.Even);
    }

    public static void Forget() => (meant, mix) = (null, null);

    private static string Meant(string name) => (meant ??= Resources.Content.ReadPairs("sounds/names.txt")).GetValueOrDefault(name, name);
}
