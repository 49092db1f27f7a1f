/*
 * Finds the player's texts in the rows of the Language table, by numeric id through `GetLanguage`
 * or by their English wording through `Say`. Both let `TextOf` pick the column for
 * `PlayerLanguage.Current`, read anew on each call. The module initializer hands `Say` and two
 * language rules to `Words`, so nothing here has to be called first.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using Windage.Engine.Text;

namespace Windage.Config.Languages;

/// <summary>Texts of the Language table in the player's language.</summary>
public static class Texts
{
    /// <summary>The empty text when the id or its text is missing.</summary>
    public static string GetLanguage([TextId] int id)
    {
        // Ids start at 1, so 0 or less is logged and never reaches the table.
        if (id < 1)
        {
            Log.Error($"GetLanguage id is not in language:{id}");
            return "";
        }
        // A positive id without a row gives "" with no log entry. An empty cell comes back empty
        // too, not in English.
        return DataManager.Instance.csvData.GetLanguageByid(id) is { } row ? TextOf(row, PlayerLanguage.Current) : "";
    }

    public static string GetLanguage(int id, string otherwise) => GetLanguage(id) is { Length: > 0 } text ? text : otherwise;

    /// <summary>Words of a panel or of code, said in the player's language. The table holds them in English as they are written here, in any case.</summary>
    public static string Say([Phrase] string english)
    {
        // Returning `english` rather than `row.en` keeps the caller's capitals when there is
        // nothing to translate.
        if (DataManager.Instance.csvData.Phrase(english) is not { } row || TextOf(row, PlayerLanguage.Current) is not { Length: > 0 } text || text == row.en)
            return english;
        // With a row "Play" / "Spielen", "PLAY" gives "SPIELEN" but "Play" gives "Spielen". Where
        // the table itself has the capitals, the translation stays as written.
        return row.en != english && Markup.InCapitals(english) == english ? Markup.InCapitals(text) : text;
    }

    /// <summary>
    /// Translation comes before filling, so the phrase is looked up with its {0} still in it. The
    /// invariant culture writes 1.5 with a point in every language.
    /// </summary>
    public static string Say([Phrase] string english, params ReadOnlySpan<object?> values) => string.Format(CultureInfo.InvariantCulture, Say(english), values);

    public static string Say([TextId] int text, params ReadOnlySpan<object?> values) => string.Format(CultureInfo.InvariantCulture, GetLanguage(text), values);

    /// <summary>
    /// The lambdas ask for the language at each call, so a later change takes effect.
    /// </summary>
    [ModuleInitializer]
    internal static void SpeakInPanels() =>
        (Words.Translate, Words.KeepsDotOfI, Words.GroupMark) = (Say, static () => PlayerLanguage.Current == SystemLanguage.Turkish, static () => GroupMark(PlayerLanguage.Current));

    /// <summary>A blank where a comma would be read as the decimal one.</summary>
    private static char GroupMark(SystemLanguage language) => language switch
    {
        SystemLanguage.English or SystemLanguage.Other or SystemLanguage.Arabic or SystemLanguage.Chinese or SystemLanguage.ChineseSimplified
            or SystemLanguage.ChineseTraditional or SystemLanguage.Japanese or SystemLanguage.Korean or SystemLanguage.Thai => ',',
        _ => '\u00a0',
    };

    /// <summary>
    /// A language without a column reads the English one.
    /// </summary>
    private static string TextOf(LanguageDefine row, SystemLanguage language) => language switch
    {
        SystemLanguage.Chinese or SystemLanguage.ChineseSimplified => row.cnzh,
        SystemLanguage.ChineseTraditional => row.cntw,
        SystemLanguage.Dutch => row.nl,
        SystemLanguage.Finnish => row.fi,
        SystemLanguage.French => row.fr,
        SystemLanguage.German => row.de,
        SystemLanguage.Hungarian => row.hu,
        SystemLanguage.Indonesian => row.idn,
        SystemLanguage.Italian => row.it,
        SystemLanguage.Japanese => row.jp,
        SystemLanguage.Korean => row.kr,
        SystemLanguage.Norwegian => row.no,
        SystemLanguage.Polish => row.pl,
        SystemLanguage.Portuguese => row.pt,
        SystemLanguage.Romanian => row.ro,
        SystemLanguage.Russian => row.ru,
        SystemLanguage.Slovak => row.sk,
        SystemLanguage.Spanish => row.es,
        SystemLanguage.Swedish => row.se,
        SystemLanguage.Thai => row.th,
        SystemLanguage.Turkish => row.tr,
        SystemLanguage.Vietnamese => row.vi,
        _ => row.en,
    };
}
