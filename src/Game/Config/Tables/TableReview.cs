using Windage.Engine.Audio;

namespace Windage.Config.Tables;

/// <summary>All that can be said of tables as they are written: their cells and rows, the assets they name, and whether enemies have ways to come by. Those of animals take the land itself, see <see cref="WayRules"/>.</summary>
public static class TableReview
{
    /// <summary>Adds to the sources' mistakes.</summary>
    public static void Run(TableSources sources)
    {
        List<NamedAsset> assets = TableCheck.Run(sources);
        foreach (var uses in assets.GroupBy(static asset => (asset.Kind, asset.Path)))
        {
            var ((kind, path), first, more) = (uses.Key, uses.First(), uses.Count() - 1);
            if (!Exists(kind, path))
                sources.Complain(first.Row, first.Column, $"names the {kind.ToString().ToLowerInvariant()} '{path}', which does not exist{(more > 0 ? $", as {more} more rows do" : "")}");
        }
        if (sources.Mistakes.Count == 0)
            EnemyRules.Run(sources);
    }

    private static bool Exists(AssetKindName kind, string path) => kind switch
    {
        AssetKindName.Template => Resources.Exists<Template>(path),
        AssetKindName.Scene => Resources.Exists<Template>($"Scenes/{path}"),
        AssetKindName.Sprite => Resources.Exists<Sprite>(path),
        _ => Resources.Exists<AudioClip>(path),
    };
}
