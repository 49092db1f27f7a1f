/*
 * Turns the command line into an immutable record of options, and the touch script into a list of
 * gestures. Parse walks the arguments once, pairs each name with the word after it, and lets one
 * switch both check the value and make the changed copy. The first pair that no arm accepts ends
 * the walk. Look at the mistake before using the result, since the options returned beside it hold
 * only what was read up to there. The helpers answer bad text with false or null instead of
 * throwing.
 */
using System.Globalization;

namespace Windage.DevTools;

/// <summary>What the command line asks for.</summary>
public sealed record LaunchOptions
{
    /// <summary>
    /// One day, 86400 seconds. As an upper bound in Number it also keeps out infinity, and NaN
    /// fails the same range check.
    /// </summary>
    private const float LongestSeconds = 24 * 60 * 60;

    public const string Usage = """
        ./play                    starts the game
        ./play --scene            opens the browser of test scenes
        ./play --scene NAME       opens one test scene; --scenes lists them
        ./play --level NUMBER     goes straight into a level, such as 1 or 10001
        ./play --edit NUMBER      opens a level, or the next new one, in the editor

          --shot FILE.png         saves a picture once the scene has settled, and ends
          --film FILE.png         saves pictures over some seconds, eight in a row, and ends
          --sound FILE.wav        saves what is heard over some seconds and lists it in FILE.txt, and ends
          --tour FOLDER           saves a picture of every scene, or of those whose name begins with --scene NAME
          --after SECONDS         when the picture is taken, or the film begins
          --seconds SECONDS       how long the film or the sound lasts
          --touch "T X Y, ..."    taps at T seconds at a place as read off a picture; "T X Y X2 Y2 SECONDS" drags
          --auto                  battles are played by themselves
          --misses                the same by somebody who hits nothing, to see how they are lost
          --measure SECONDS       plays that long, then tells how the machine copes, and ends
          --quality 0..3          low, middle-low, middle-high, high; otherwise the game chooses
          --size WIDTHxHEIGHT     of the window, in pixels
          --data FOLDER           keeps the player's files there
          --seed NUMBER           repeats the same chances
          --group NAME            plays with the features of that group in content/groups.csv; "everything" opens all
        """;

    /// <summary>None starts the game; an empty name opens the browser.</summary>
    public string? Scene { get; private init; }
    public bool ListScenes { get; private init; }
    /// <summary>
    /// Stays 0 when no level is asked for, which can't be mistaken for a choice because Parse
    /// accepts only numbers above 0.
    /// </summary>
    public int Level { get; private init; }

    /// <summary>The level to edit; 0 for none.</summary>
    public int Edit { get; private init; }
    public bool Auto { get; private init; }
    public bool Misses { get; private init; }
    public string? Shot { get; private init; }
    public string? Film { get; private init; }
    public string? Sound { get; private init; }
    public string? Tour { get; private init; }
    /// <summary>
    /// Null leaves the moment to the recorder: a picture or film then waits as long as the scene
    /// needs to settle, while a sound begins at once.
    /// </summary>
    public float? After { get; private init; }
    public float? Measure { get; private init; }
    /// <summary>
    /// With the recorder's 4 seconds to a row, this default makes a film of one row, eight
    /// pictures.
    /// </summary>
    public float Seconds { get; private init; } = 4;
    public IReadOnlyList<Gesture> Touches { get; private init; } = [];
    public int? Quality { get; private init; }
    public (int Width, int Height)? Size { get; private init; }
    public string? Data { get; private init; }
    public int Seed { get; private init; }
    public string? Group { get; private init; }
    public bool Help { get; private init; }

    /// <summary>A picture or a sound was asked for: the scene runs at its own pace, the same every time.</summary>
    public bool IsRecording => Shot is not null || Film is not null || Sound is not null || Tour is not null;

    /// <summary>The options, or what is wrong with them.</summary>
    public static LaunchOptions Parse(string[] args, out string? mistake)
    {
        LaunchOptions options = new();
        for (int i = 0; i < args.Length; i++)
        {
            string name = args[i];
            // The next word is the value unless it begins with two dashes. So "--seed -5" reads
            // -5, while "--scene --auto" leaves the scene without a name and opens the browser. A
            // stray word after a plain switch, as in "--auto now", is taken as its value too, and
            // is then refused by the arm that wants null.
            string? value = i + 1 < args.Length && !args[i + 1].StartsWith("--", StringComparison.Ordinal) ? args[i + 1] : null;
            if (value is not null)
                i++;
            // Arms without a null check rely on their parsers failing on null, so a missing value
            // falls through to the last arm. Each copy builds on the one before, so a repeated
            // option keeps its last value. A level or an edit also sets Scene: "--level 10" gives
            // "Level 10", which a later --scene replaces.
            LaunchOptions? next = (name, value) switch
            {
                ("--help" or "-h", null) => options with { Help = true },
                ("--scenes", null) => options with { ListScenes = true },
                ("--auto", null) => options with { Auto = true },
                ("--misses", null) => options with { Misses = true },
                ("--level", _) when int.TryParse(value, out int level) && level > 0 => options with { Level = level, Scene = $"Level {level}" },
                ("--edit", _) when int.TryParse(value, out int edit) && edit > 0 => options with { Edit = edit, Scene = $"Edit {edit}" },
                ("--scene", _) => options with { Scene = value ?? "" },
                ("--shot", not (null or "")) when !Directory.Exists(value) => options with { Shot = value },
                ("--film", not (null or "")) when !Directory.Exists(value) => options with { Film = value },
                ("--sound", not (null or "")) when !Directory.Exists(value) => options with { Sound = value },
                ("--tour", not (null or "")) when !File.Exists(value) => options with { Tour = value },
                ("--group", not null) => options with { Group = value },
                ("--data", not (null or "")) when !File.Exists(value) => options with { Data = value },
                ("--after", _) when Number(value, out float after) => options with { After = after },
                ("--measure", _) when Number(value, out float measure) && measure > 0 => options with { Measure = measure },
                ("--seconds", _) when Number(value, out float seconds) && seconds > 0 => options with { Seconds = seconds },
                ("--seed", _) when int.TryParse(value, out int seed) => options with { Seed = seed },
                ("--quality", _) when int.TryParse(value, out int quality) && quality is >= 0 and <= 3 => options with { Quality = quality },
                ("--size", _) when ParseSize(value) is { } size => options with { Size = size },
                ("--touch", _) when Gesture.ParseAll(value) is { } touches => options with { Touches = touches },
                _ => null,
            };
            if (next is null)
            {
                // An existing folder given to --shot, or an existing file given to --tour, was
                // refused above, and here the message says which it is. An empty value is shown as
                // two quotes so that it can be seen.
                mistake = value is null ? $"{name}: not known, or a value is missing" : $"{name} {(value.Length > 0 ? value : "''")}: {(Directory.Exists(value) ? "that is a folder" : File.Exists(value) ? "that is a file" : "not understood")}";
                return options;
            }
            options = next;
        }
        mistake = null;
        return options;
    }

    private static bool Number(string? text, out float value) => float.TryParse(text, CultureInfo.InvariantCulture, out value) && value is >= 0 and <= LongestSeconds;

    /// <summary>
    /// Needs exactly two whole numbers around a small x, each from 64 to 8192: "1280x720" gives
    /// (1280, 720), while "1280", "1280X720" and "32x720" give null.
    /// </summary>
    private static (int, int)? ParseSize(string? text) =>
        text?.Split('x') is [var w, var h] && int.TryParse(w, out int width) && int.TryParse(h, out int height) && width is >= 64 and <= 8192 && height is >= 64 and <= 8192
            ? (width, height) : null;
}

/// <summary>A tap or a drag by an automatic player. Places count from the top left, as in a picture.</summary>
public readonly record struct Gesture(float Time, Vector2 From, Vector2 To, float Seconds)
{
    /// <summary>
    /// Null stands for a mistake: one bad entry spoils the whole list, and missing or empty text
    /// counts as bad too. "1 100 200, 2 100 200 300 200 0.5" gives a tap after one second and a
    /// drag after two that lasts half a second. The order is kept as written.
    /// </summary>
    public static IReadOnlyList<Gesture>? ParseAll(string? text)
    {
        List<Gesture> all = [];
        foreach (string one in (text ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            float[] n = new float[6];
            string[] words = one.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length is not (3 or 6))
                return null;
            for (int i = 0; i < words.Length; i++)
                if (!float.TryParse(words[i], CultureInfo.InvariantCulture, out n[i]))
                    return null;
            Vector2 from = new(n[1], n[2]);
            // A tap is a drag that ends where it began, a tenth of a second long.
            all.Add(words.Length == 3 ? new Gesture(n[0], from, from, 0.1f) : new Gesture(n[0], from, new Vector2(n[3], n[4]), n[5]));
        }
        return all.Count > 0 ? all : null;
    }
}
