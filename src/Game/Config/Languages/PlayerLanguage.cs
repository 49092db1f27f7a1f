/*
 * Finds the player's language in two steps: SystemLocale asks the operating system for a locale
 * name, and FromLocale maps that name to a SystemLanguage. A system that gives no answer yields an
 * empty name, which counts as English, whereas a name that isn't known becomes Other. FromLocale
 * depends on nothing but its argument.
 */
using System.Runtime.InteropServices;

namespace Windage.Config.Languages;

/// <summary>Languages that a system may speak, as far as the game tells them apart.</summary>
public enum SystemLanguage
{
    /// <summary>
    /// MultipleLanguagesInfo parses the column heads of its text files into these names, so
    /// renaming one here means renaming it there.
    /// </summary>
    English, Arabic, Chinese, ChineseSimplified, ChineseTraditional, Dutch, Finnish, French, German, Hungarian, Indonesian, Italian, Japanese,
    Korean, Norwegian, Polish, Portuguese, Romanian, Russian, Slovak, Spanish, Swedish, Thai, Turkish, Vietnamese, Other,
}

/// <summary>The language that the game is played in.</summary>
public static class PlayerLanguage
{
    /// <summary>The system's own at first.</summary>
    public static readonly PerGame<SystemLanguage> Current = new(static () => FromLocale(SystemLocale()));

    /// <summary>Understands "de", "de_AT.UTF-8" and "zh-Hant-TW".</summary>
    public static SystemLanguage FromLocale(string locale)
    {
        // "de_AT.UTF-8" loses its encoding, then becomes "de" and "at". Split returns at least one
        // part, so parts[0] exists even for an empty text.
        string[] parts = locale.Split('.', '@')[0].ToLowerInvariant().Split('-', '_');
        // The guarded "zh" must come before the plain one: "zh-TW" is traditional, "zh-CN"
        // simplified, and "zh" alone leaves the script open.
        return parts[0] switch
        {
            "" or "c" or "posix" or "en" => SystemLanguage.English,
            "ar" => SystemLanguage.Arabic,
            "zh" when parts.Any(part => part is "hant" or "tw" or "hk" or "mo") => SystemLanguage.ChineseTraditional,
            "zh" => parts.Length > 1 ? SystemLanguage.ChineseSimplified : SystemLanguage.Chinese,
            "nl" => SystemLanguage.Dutch,
            "fi" => SystemLanguage.Finnish,
            "fr" => SystemLanguage.French,
            "de" => SystemLanguage.German,
            "hu" => SystemLanguage.Hungarian,
            "id" => SystemLanguage.Indonesian,
            "it" => SystemLanguage.Italian,
            "ja" => SystemLanguage.Japanese,
            "ko" => SystemLanguage.Korean,
            "no" or "nb" or "nn" => SystemLanguage.Norwegian,
            "pl" => SystemLanguage.Polish,
            "pt" => SystemLanguage.Portuguese,
            "ro" => SystemLanguage.Romanian,
            "ru" => SystemLanguage.Russian,
            "sk" => SystemLanguage.Slovak,
            "es" => SystemLanguage.Spanish,
            "sv" => SystemLanguage.Swedish,
            "th" => SystemLanguage.Thai,
            "tr" => SystemLanguage.Turkish,
            "vi" => SystemLanguage.Vietnamese,
            _ => SystemLanguage.Other,
        };
    }

    // The framework's own culture is invariant here, so the system is asked.
    private static string SystemLocale()
    {
        if (OperatingSystem.IsWindows())
        {
            // Those of its menus. The user's "locale" is only how dates and numbers are written.
            Span<char> names = stackalloc char[256];
            // Goes in as the room in the buffer, counted in characters.
            int length = names.Length;
            // The names come one after another, each ended by a zero character, the preferred one
            // first; the cut keeps only that.
            return GetUserPreferredUILanguages(8, out _, ref MemoryMarshal.GetReference(names), ref length) ? new string(names[..names.IndexOf('\0')]) : "";
        }
        if (OperatingSystem.IsMacOS())
        {
            // What is started from the desktop gets none of the variables below.
            Span<byte> name = stackalloc byte[64];
            nint all = CFLocaleCopyPreferredLanguages();
            // The count is checked first because an empty array has no element 0. A name that
            // doesn't fit the buffer makes the call return false, and so gives "".
            return CFArrayGetCount(all) > 0 && CFStringGetCString(CFArrayGetValueAtIndex(all, 0), ref MemoryMarshal.GetReference(name), name.Length, 0x08000100)
                ? System.Text.Encoding.UTF8.GetString(name[..name.IndexOf((byte)0)]) : "";
        }
        // The first variable that isn't empty wins: with LC_ALL empty and LANG "fr_FR.UTF-8", the
        // game starts in French.
        foreach (string variable in (ReadOnlySpan<string>)["LC_ALL", "LC_MESSAGES", "LANG"])
            if (Environment.GetEnvironmentVariable(variable) is { Length: > 0 } locale)
                return locale;
        return "";
    }

    [DllImport("kernel32.dll", CharSet = CharSet.Unicode)]
    private static extern bool GetUserPreferredUILanguages(uint kind, out uint count, ref char names, ref int length);

    /// <summary>
    /// A library is looked up only when one of its functions is first called, so these declarations
    /// do no harm on other systems.
    /// </summary>
    private const string Core = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";

    [DllImport(Core)] private static extern nint CFLocaleCopyPreferredLanguages();
    [DllImport(Core)] private static extern nint CFArrayGetCount(nint array);
    [DllImport(Core)] private static extern nint CFArrayGetValueAtIndex(nint array, nint index);
    /// <summary>
    /// The native result is one byte; without U1, four would be read for a bool.
    /// </summary>
    [DllImport(Core)] [return: MarshalAs(UnmanagedType.U1)] private static extern bool CFStringGetCString(nint text, ref byte into, nint length, uint encoding);
}
