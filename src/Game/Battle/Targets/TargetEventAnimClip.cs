namespace Windage.Battle.Targets;

/// <summary>Event clips that come in bundles, named as "bundle#clip".</summary>
public static class TargetEventAnimClip
{
    private const string Eff_Base = "TargetsEtc";

    public static Template? load(CachedManager manager, string clipSpec) =>
        !CommonDefines.IsEmptyString(clipSpec) && clipSpec.Split('#') is [var bundle, var clip]
            ? manager.loadAsset<Template>($"{Eff_Base}/{bundle.ToLowerInvariant()}", clip)
            : null;
}
