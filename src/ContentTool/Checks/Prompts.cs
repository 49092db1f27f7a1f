using Windage.Config.Languages;

namespace Windage.ContentTool.Checks;

/// <summary>The prompts in many languages, read as the game does.</summary>
internal sealed class Prompts : IContentCheck
{
    public void Run(Report report) => report.Listen("content/texts", static () => _ = (MultipleLanguagesInfo.languageDic, MultipleLanguagesInfo.languageDicNewVersion));
}
