using Windage.Config.Tables;
using Windage.Engine.Assets;
using Windage.Engine.Audio;
using Windage.Engine.Ui;

namespace Windage.ContentTool.Checks;

/// <summary>Every cell of every table against the rules of its column, and the assets that rows name.</summary>
internal sealed class Tables : IContentCheck
{
    public void Run(Report report)
    {
        string folder = Path.Combine(report.Content.Root, "tables");
        foreach (int variant in TableSources.VariantsIn(folder))
            Run(report, TableSources.Read(folder, variant));
    }

    private static void Run(Report report, TableSources sources)
    {
        List<NamedAsset> assets = TableCheck.Run(sources);
        foreach (var uses in assets.GroupBy(static asset => (asset.Kind, asset.Path)))
        {
            var ((kind, path), first, more) = (uses.Key, uses.First(), uses.Count() - 1);
            if (!Exists(kind, path))
                sources.Complain(first.Row, first.Column, $"names the {kind.ToString().ToLowerInvariant()} '{path}', which does not exist{(more > 0 ? $", as {more} more rows do" : "")}");
        }
        if (sources.Mistakes.Count == 0)
        {
            Ways.Run(sources);
            Enemies.Run(sources);
        }
        foreach (ContentException mistake in sources.Mistakes)
            report.Add(mistake);
    }

    private static bool Exists(AssetKindName kind, string path) => kind switch
    {
        AssetKindName.Template => Resources.Exists<Template>(path),
        AssetKindName.Scene => Resources.Exists<Template>($"Scenes/{path}"),
        AssetKindName.Sprite => Resources.Exists<Sprite>(path),
        _ => Resources.Exists<AudioClip>(path),
    };
}
