using Windage.Config;
using Windage.Engine.Assets;
using Windage.Engine.Audio;
using Windage.Engine.Ui;

namespace Windage.ContentTool.Checks;

/// <summary>Every cell of every table against the rules of its column, and the assets that rows name.</summary>
internal sealed class Tables : IContentCheck
{
    public void Run(Report report)
    {
        TableSources sources = TableSources.Read(Path.Combine(report.Content.Root, "tables"));
        List<NamedAsset> assets = TableCheck.Run(sources);
        foreach (ContentException mistake in sources.Mistakes)
            report.Add(mistake);
        foreach (var use in assets.GroupBy(static asset => (asset.Kind, asset.Path)))
            if (!Exists(use.Key.Kind, use.Key.Path))
                report.AddMissing($"{use.Key.Kind.ToString().ToLowerInvariant()} '{use.Key.Path}', named by {sources.PlaceOf(use.First().Row, use.First().Column)}{(use.Count() > 1 ? $" and {use.Count() - 1} more" : "")}");
    }

    private static bool Exists(AssetKindName kind, string path) => kind switch
    {
        AssetKindName.Template => Resources.Exists<Template>(path),
        AssetKindName.Scene => Resources.Exists<Template>($"Scenes/{path}"),
        AssetKindName.Sprite => Resources.Exists<Sprite>(path),
        _ => Resources.Exists<AudioClip>(path),
    };
}
