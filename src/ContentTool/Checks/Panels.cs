using Windage.Config.Rows;
using Windage.Config.Tables;
using Windage.Engine.Assets;
using Windage.Engine.Text;
using Windage.Engine.Ui;

namespace Windage.ContentTool.Checks;

/// <summary>Draws each sprite once, and looks at each panel with a player's eyes.</summary>
internal sealed class Panels : IContentCheck
{
    public void Run(Report report)
    {
        report.Listen("sprites", Sprite.DrawAll);
        TableData tables = TableSources.Read(Path.Combine(report.Content.Root, "tables")).Tables;
        PanelCheck.Translations = english => TranslationsOf(tables, english);
        foreach (string file in Templates.Whole(report.Content))
        {
            string full = report.Content.Find(file)!;
            report.Listen(full, () =>
            {
                Template template = TemplateReader.Read(file, full);
                // Other templates are skipped; a scene counts when a panel or canvas is its direct
                // child, not one deeper down.
                if (!IsPanel(template.Root) && !(template.Root.Tag == "scene" && template.Root.Children.Exists(IsPanel)))
                    return;
                foreach (string complaint in PanelCheck.Run(template))
                    report.Add(full, 1, complaint);
            });
        }
    }

    /// <summary>
    /// An English text that InCapitals leaves unchanged gets its translations in capitals as well;
    /// a text without a row has none.
    /// </summary>
    private static IEnumerable<string> TranslationsOf(TableData tables, string english) => tables.Phrase(english) is not { } row ? []
        : RowType.Of(typeof(LanguageDefine)).Columns.Where(static column => column.Kind == CellKind.Text).Select(column => (string)column.Field.GetValue(row)!)
            .Select(text => Markup.InCapitals(english) == english ? Markup.InCapitals(text) : text);

    private static bool IsPanel(TemplateNode node) => node.Tag is "panel" or "canvas";
}
