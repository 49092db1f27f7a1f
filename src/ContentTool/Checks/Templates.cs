using Windage.Engine.Assets;

namespace Windage.ContentTool.Checks;

/// <summary>Puts every template together, so that each class, member, part, child and asset that it names is looked for.</summary>
internal sealed class Templates : IContentCheck
{
    private const string Folder = "templates/";

    public void Run(Report report)
    {
        foreach (string file in report.Content.Files)
        {
            if (!file.StartsWith(Folder, StringComparison.OrdinalIgnoreCase) || !file.EndsWith(".xml", StringComparison.OrdinalIgnoreCase)
                || file.StartsWith(Folder + "parts/", StringComparison.OrdinalIgnoreCase))
                continue;
            string full = report.Content.Find(file)!;
            report.Listen(full, () =>
            {
                foreach (ContentException mistake in TemplateReader.Read(file, full).FindMistakes())
                    report.Add(mistake);
            });
        }
    }
}
