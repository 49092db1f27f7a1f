using Windage.Engine.Assets;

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

/// <summary>The few prompts that come in nineteen languages, from content/texts: they are there even without the tables.</summary>
public static class MultipleLanguagesInfo
{
    private static readonly Lazy<Dictionary<SystemLanguage, LanguageInfoNewVersion>> Prompts = new(static () => Read<LanguageInfoNewVersion>("texts/prompts.csv"));
    private static readonly Lazy<Dictionary<SystemLanguage, LanguageInfo>> Questions = new(static () => Read<LanguageInfo>("texts/questions.csv"));

    public static IReadOnlyDictionary<SystemLanguage, LanguageInfoNewVersion> languageDic => Prompts.Value;
    public static IReadOnlyDictionary<SystemLanguage, LanguageInfo> languageDicNewVersion => Questions.Value;

    /// <summary>The entry in the player's language, or the English one.</summary>
    public static T Spoken<T>(this IReadOnlyDictionary<SystemLanguage, T> texts) where T : LanguageInfo =>
        texts.GetValueOrDefault(PlayerLanguage.Current) ?? texts[SystemLanguage.English];

    private static Dictionary<SystemLanguage, T> Read<T>(string name) where T : LanguageInfo, new()
    {
        if (Resources.Content.Find(name) is not { } file)
            return new() { [SystemLanguage.English] = new T() };
        Dictionary<SystemLanguage, T> all = [];
        List<CsvLine> lines = Csv.Read(File.ReadAllText(file));
        for (int i = 1; i < lines[0].Cells.Count; i++)
        {
            T info = new();
            foreach (CsvLine line in lines.Skip(1))
                typeof(T).GetField(line.Cells[0])!.SetValue(info, line.Cells[i]);
            foreach (string language in lines[0].Cells[i].Split('/'))
                all.Add(Enum.Parse<SystemLanguage>(language), info);
        }
        return all;
    }
}
