using Windage.Engine.Assets;

namespace Windage.Config;

/// <summary>Texts of the gift panel, the rating prompt and video rewards.</summary>
public sealed class LanguageInfo
{
    public string giveHints = "", inviteLanguage = "", laterHints = "", toEvaluate = "", goStore = "", rateOnStore = "", acknowledgments = "";
    public string congratulation = "", equip = "", watchingVideo = "", adsPreparing = "", watchVideoGetAdvancedWeapons = "", watchingVideoRewards = "";

    /// <summary>The shorter question: whether the player likes the game.</summary>
    public string likeInvite = "", dislike = "", like = "";
}

/// <summary>A few prompts come in nineteen languages and need no table: content/texts/prompts.csv, a column for each.</summary>
public static class MultipleLanguagesInfo
{
    private static readonly Lazy<Dictionary<SystemLanguage, LanguageInfo>> ByLanguage = new(Read);

    /// <summary>In the player's language, or in English.</summary>
    public static LanguageInfo Current => Of(PlayerLanguage.Current);

    public static LanguageInfo Of(SystemLanguage language) =>
        ByLanguage.Value.GetValueOrDefault(language == SystemLanguage.ChineseSimplified ? SystemLanguage.Chinese : language) ?? ByLanguage.Value[SystemLanguage.English];

    private static Dictionary<SystemLanguage, LanguageInfo> Read()
    {
        Dictionary<SystemLanguage, LanguageInfo> all = new() { [SystemLanguage.English] = new LanguageInfo() };
        if (Resources.Content.Find("texts/prompts.csv") is not { } file)
            return all;
        List<CsvLine> lines = Csv.Read(File.ReadAllText(file));
        for (int i = 1; i < lines[0].Cells.Count; i++)
        {
            LanguageInfo info = all[Enum.Parse<SystemLanguage>(lines[0].Cells[i])] = new LanguageInfo();
            foreach (CsvLine line in lines.Skip(1))
                typeof(LanguageInfo).GetField(line.Cells[0])!.SetValue(info, line.Cells[i]);
        }
        return all;
    }
}
