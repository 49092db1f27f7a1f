using Windage.Engine.Assets;
using Windage.Engine.Ui;

namespace Windage.ContentTool.Checks;

/// <summary>Draws each sprite once, and looks at each panel with a player's eyes.</summary>
internal sealed class Panels : IContentCheck
{
    private const string Folder = "templates/", Parts = Folder + "parts/";

    public void Run(Report report)
    {
        report.Listen("sprites", Sprite.DrawAll);
        foreach (string file in report.Content.Files)
        {
            if (!file.StartsWith(Folder, StringComparison.OrdinalIgnoreCase) || file.StartsWith(Parts, StringComparison.OrdinalIgnoreCase) || !file.EndsWith(".xml", StringComparison.OrdinalIgnoreCase))
                continue;
            string full = report.Content.Find(file)!;
            report.Listen(full, () =>
            {
                Template template = TemplateReader.Read(file, full);
                if (!IsPanel(template.Root) && !(template.Root.Tag == "scene" && template.Root.Children.Exists(IsPanel)))
                    return;
                foreach (string complaint in PanelCheck.Run(template))
                    report.Add(full, 1, complaint);
            });
        }
    }

    private static bool IsPanel(TemplateNode node) => node.Tag is "panel" or "canvas";
}
