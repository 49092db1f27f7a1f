using Windage.Engine.Assets;

namespace Windage.Engine.Audio;

/// <summary>Which files stand for a sound: "name.ogg", or "name_1.ogg" and on; sounds/names.txt gives more names to ask by.</summary>
internal static class SoundNames
{
    private static Dictionary<string, string>? meant;

    public static IReadOnlyList<string> FilesOf(string name)
    {
        ContentFolder content = Resources.Content;
        meant ??= content.ReadPairs("sounds/names.txt");
        name = meant.GetValueOrDefault(name, name);
        if (content.Find($"sounds/{name}.ogg") is { } only)
            return [only];
        List<string> files = [];
        while (content.Find($"sounds/{name}_{files.Count + 1}.ogg") is { } next)
            files.Add(next);
        return files;
    }

    public static void Forget() => meant = null;
}
