namespace Windage.Config.Languages;

/// <summary>Texts of the gift panel, and of the short question whether the player likes the game.</summary>
public class LanguageInfo
{
    public string inviteLanguage = "", toEvaluate = "", laterHints = "", giveHints = "";
}

/// <summary>Texts of the rating prompt and of video rewards.</summary>
public sealed class LanguageInfoNewVersion : LanguageInfo
{
    public string rateOnStore = "", goStore = "", acknowledgments = "", congratulation = "", equip = "", watchingVideo = "", adsPreparing = "";
    public string watchVideoGetAdvancedWeapons = "", watchingVideoRewards = "";
}

/// <summary>The few prompts that come from content/texts, in each language that the game knows: they are there even without the tables.</summary>
public static class MultipleLanguagesInfo
{
    private static readonly Lazy<Dictionary<SystemLanguage, LanguageInfoNewVersion>> Prompts = new(static () => Read<LanguageInfoNewVersion>("texts/prompts.csv"));
    private static readonly Lazy<Dictionary<SystemLanguage, LanguageInfo>> Questions = new(static () => Read<LanguageInfo>("texts/questions.csv"));

    public static IReadOnlyDictionary<SystemLanguage, LanguageInfoNewVersion> languageDic => Prompts.Value;
    public static IReadOnlyDictionary<SystemLanguage, LanguageInfo> languageDicNewVersion => Questions.Value;

    /// <summary>The entry in the player's language, or the English one.</summary>
    public static T Spoken<T>(this IReadOnlyDictionary<SystemLanguage, T> texts) where T : LanguageInfo =>
        texts.GetValueOrDefault(PlayerLanguage.Current) ?? texts[SystemLanguage.English];

    /// <summary>What can't be read is told and left out. English is always there, if without words.</summary>
    private static Dictionary<SystemLanguage, T> Read<T>(string name) where T : LanguageInfo, new()
    {
        Dictionary<SystemLanguage, T> all = [];
        if (Resources.Content.Find(name) is { } file && Csv.Read(ContentFile.ReadText(file)) is [var head, .. var lines])
            for (int i = 1; i < head.Cells.Count; i++)
            {
                T info = new();
                foreach (CsvLine line in lines)
                    if (typeof(T).GetField(line.Cells[0]) is { } text && i < line.Cells.Count)
                        text.SetValue(info, line.Cells[i]);
                    else
                        Log.Error($"{file}({line.Number}): '{line.Cells[0]}' {(i < line.Cells.Count ? "is asked for by nobody" : $"is missing in {head.Cells[i]}")}");
                foreach (string language in head.Cells[i].Split('/'))
                    if (!Enum.TryParse(language, out SystemLanguage known) || !all.TryAdd(known, info))
                        Log.Error($"{file}({head.Number}): '{language}' is no language, or there twice");
            }
        all.TryAdd(SystemLanguage.English, new T());
        return all;
    }
}
