/*
 * Turns effect names into hidden scene objects, one list for each status, in the order of the
 * templates that the base class keeps. Hits take the same path, and a second table then maps ring
 * numbers to objects of that list. The lists own the objects and destroy them; the ring table only
 * refers to them.
 */
using System.Globalization;

namespace Windage.Battle.Targets.Pools;

/// <summary>The effects of a target. Each is made once, before the first hit, and shown again wherever it is hit.</summary>
public sealed class TargetFx : TargetEffectObject<Template>
{
    private readonly Dictionary<TargetEffStatus, SceneObject?[]> m_FxGameObj = [];
    private readonly Dictionary<int, SceneObject> mHitFx = [];

    public override void load(TargetEffStatus status, string spec)
    {
        if (status == TargetEffStatus.Hit)
            onlyLoadHit(spec);
        else
            generallyLoad(status, spec);
    }

    /// <summary>Hits have one for each ring: "8,10&amp;sparks,bullseye". Ring 0 is for all that aren't named.</summary>
    private void onlyLoadHit(string spec)
    {
        if (spec.Split('&') is not [var rings, var named] || CommonDefines.IsEmptyString(named))
            return;
        string[] keys = rings.Split(','), names = named.Split(',');
        // Spare rings are ignored, but a name without a ring drops the whole spec.
        if (keys.Length < names.Length)
            return;
        // Rings with the same name share one object: "8,9,10&sparks,sparks,bullseye" makes two,
        // and rings 8 and 9 both get the first.
        string[] each = [.. names.Distinct()];
        generallyLoad(TargetEffStatus.Hit, string.Join(',', each));
        if (getFxList(TargetEffStatus.Hit) is not { } made)
            return;
        // A ring that isn't a number counts as 0.
        for (int i = 0; i < names.Length; i++)
            if (made[Array.IndexOf(each, names[i])] is { } effect)
                mHitFx[int.TryParse(keys[i], CultureInfo.InvariantCulture, out int ring) ? ring : 0] = effect;
    }

    private void generallyLoad(TargetEffStatus status, string spec)
    {
        base.load(status, spec);
        if (getTargetEffect(status) is not { } templates)
            return;
        // Once the list is replaced, clearAll no longer reaches these objects, so they go first.
        foreach (SceneObject? old in getFxList(status) ?? [])
            old?.Destroy();
        // A missing template keeps its place as null, so that indexes still match the names.
        m_FxGameObj[status] = [.. templates.Select(static template =>
        {
            SceneObject? made = template?.Instantiate();
            if (made is not null)
                made.Active = false;
            return made;
        })];
    }

    public SceneObject?[]? getFxList(TargetEffStatus status) => m_FxGameObj.GetValueOrDefault(status);

    public SceneObject? getFxList(TargetEffStatus status, int ring) =>
        status == TargetEffStatus.Hit ? mHitFx.GetValueOrDefault(ring) ?? mHitFx.GetValueOrDefault(0) : null;

    public override void clearAll()
    {
        base.clearAll();
        foreach (SceneObject?[] made in m_FxGameObj.Values)
            foreach (SceneObject? effect in made)
                effect?.Destroy();
        m_FxGameObj.Clear();
        mHitFx.Clear();
    }
}
