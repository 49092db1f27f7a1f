/*
 * Checks two text lists against the names of the .ogg files. Run gathers the names in a set, and
 * Each reads a list line by line and asks the given function for a problem, where null means none.
 */
using Windage.Engine.Audio;

namespace Windage.ContentTool.Checks;

/// <summary>The lists beside the sounds: other names to ask by, and how loud each is.</summary>
internal sealed class SoundLists : IContentCheck
{
    public void Run(Report report)
    {
        // A name that ends in a number also counts without it: "shot_2" adds "shot_2" and "shot",
        // while "_2" adds just itself.
        HashSet<string> sounds = new(report.Content.NamesIn("sounds", ".ogg").SelectMany(static name =>
            name.LastIndexOf('_') is > 0 and var cut && int.TryParse(name[(cut + 1)..], out _) ? [name, name[..cut]] : (string[])[name]), StringComparer.OrdinalIgnoreCase);
        Each("sounds/names.txt", (_, sound) => sounds.Contains(sound) ? null : $"there is no sound '{sound}'");
        Each("sounds/mix.txt", (sound, levels) => !sounds.Contains(sound) ? $"there is no sound '{sound}'"
            : Balance.Parse(levels) is null ? $"'{levels}' should be like '-3, -6, 2%': decibels, those by which music steps back, the drift of its pitch" : null);

        void Each(string list, Func<string, string, string?> problemOf)
        {
            if (report.Content.Find(list) is not { } file)
                return;
            string[] lines = File.ReadAllLines(file);
            // Empty lines and those that begin with # are skipped; the rest need exactly one
            // equals sign, so "a=b=c" is a problem.
            for (int i = 0; i < lines.Length; i++)
                if (lines[i] is { Length: > 0 } line && line[0] != '#'
                    && (line.Split('=', StringSplitOptions.TrimEntries) is [var asked, var meant] ? problemOf(asked, meant) : "should be 'name = value'") is { } problem)
                    report.Add(file, i + 1, problem);
        }
    }
}
