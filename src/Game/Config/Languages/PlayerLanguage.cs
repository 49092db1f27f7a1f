using System.Runtime.InteropServices;

namespace Windage.Config.Languages;

/// <summary>Languages that a system may speak, as far as the game tells them apart.</summary>
public enum SystemLanguage
{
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
        string[] parts = locale.Split('.', '@')[0].ToLowerInvariant().Split('-', '_');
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
            Span<char> name = stackalloc char[85];
            int length = GetUserDefaultLocaleName(ref MemoryMarshal.GetReference(name), name.Length);
            return length > 1 ? new string(name[..(length - 1)]) : "";
        }
        foreach (string variable in (ReadOnlySpan<string>)["LC_ALL", "LC_MESSAGES", "LANG"])
            if (Environment.GetEnvironmentVariable(variable) is { Length: > 0 } locale)
                return locale;
        return "";
    }

    [DllImport("kernel32.dll", CharSet = CharSet.Unicode)]
    private static extern int GetUserDefaultLocaleName(ref char name, int length);
}
