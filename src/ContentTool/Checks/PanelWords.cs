/*
 * Walks each template that stands by itself, apart from those under ForMakers, and reports visible
 * words that have no phrase in the tables. Run reads the tables once, then Look goes down the tree
 * of nodes; WordsOf yields a node's candidates and HasWords drops those without real words.
 */
using Windage.Config.Tables;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.ContentTool.Checks;

/// <summary>Every word that a player can read in a panel has its line in the table of texts, and so its translations.</summary>
internal sealed class PanelWords : IContentCheck
{
    // The showroom and the tools speak English.
    private static readonly string[] ForMakers = ["templates/DevTools/", "templates/Scenes/Ui", "templates/Scenes/Browser"];

    public void Run(Report report)
    {
        TableData tables = TableSources.Read(Path.Combine(report.Content.Root, "tables")).Tables;
        foreach (string file in Templates.Whole(report.Content).Where(file => !Array.Exists(ForMakers, file.StartsWith)))
            report.Listen(report.Content.Find(file)!, () => Look(TemplateReader.Read(file, report.Content.Find(file)!).Root));

        void Look(TemplateNode node)
        {
            // A candidate needs two letters in one stretch outside square brackets: "[b]Go[/b]"
            // counts by its "Go", while "5 m" has a single letter and is left alone.
            foreach (string words in WordsOf(node))
                if (HasWords(words) && tables.Phrase(words) is null)
                    report.Add(node.File, node.Line, $"Language.csv has no text '{words}'; names, and what code writes later, begin with ~");
            node.Children.ForEach(Look);
        }
    }

    private static IEnumerable<string> WordsOf(TemplateNode node)
    {
        if (node.Text.Length > 0)
            yield return node.Text;
        // The appended empty name makes one more round, which finds the component by the node's
        // tag instead of by a class.
        foreach (string name in (node["class"] ?? "").Split(' ').Append(""))
            if ((name.Length > 0 ? ComponentNames.ByClass(name) : ComponentNames.ByTag(node.Tag)) is { } component)
                foreach (TemplateAttribute attribute in node.Attributes)
                    if (Members.Of(component).Find(attribute.Name)?.Info.IsDefined(typeof(SaidAttribute), false) == true)
                        yield return attribute.Value;
    }

    /// <summary>Numbers, units and marks are the same everywhere.</summary>
    private static bool HasWords(string text) => !Words.IsSample(text) && text.Split('[').Any(static part => part[(part.IndexOf(']') + 1)..].Count(char.IsLetter) > 1);
}
