using Windage.Engine.Assets;

namespace Windage.ContentTool.Checks;

/// <summary>Puts every template together, so that each class, member, part, child and asset that it names is looked for.</summary>
internal sealed class Templates : IContentCheck
{
    /// <summary>All that can be made by themselves; parts are only found in others.</summary>
    public static IEnumerable<string> Whole(ContentFolder content) =>
        content.FilesIn("templates", ".xml").Where(f => !f.StartsWith("templates/parts/", StringComparison.OrdinalIgnoreCase));

    public void Run(Report report)
    {
        foreach (string file in Whole(report.Content))
        {
            string full = report.Content.Find(file)!;
            report.Listen(full, () =>
            {
                foreach (ContentException mistake in TemplateReader.Read(file, full).FindMistakes())
                    report.Add(mistake);
            });
        }
    }
}
