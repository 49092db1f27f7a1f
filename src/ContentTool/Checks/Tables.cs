using Windage.Config.Tables;
using Windage.Engine.Assets;

namespace Windage.ContentTool.Checks;

/// <summary>Every cell of every table against the rules of its column, and the assets that rows name.</summary>
internal sealed class Tables : IContentCheck
{
    public void Run(Report report)
    {
        string folder = Path.Combine(report.Content.Root, "tables");
        foreach (int variant in TableSources.VariantsIn(folder))
        {
            TableSources sources = TableSources.Read(folder, variant);
            TableReview.Run(sources);
            if (sources.Mistakes.Count == 0)
                WayRules.Run(sources);
            foreach (ContentException mistake in variant == 0 ? sources.Mistakes.Concat(sources.Untranslated) : sources.Mistakes)
                report.Add(mistake);
        }
    }
}
