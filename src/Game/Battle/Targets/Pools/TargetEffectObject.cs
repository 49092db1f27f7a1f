namespace Windage.Battle.Targets.Pools;

/// <summary>What a target shows or sounds like at each moment of its life, loaded before it is needed.</summary>
public abstract class TargetEffectObject<T> where T : class
{
    private readonly Dictionary<TargetEffStatus, T?[]> m_FxSampe = [];

    /// <summary>Names joined by commas. None, or "none", leaves all as it was.</summary>
    public virtual void load(TargetEffStatus status, string spec)
    {
        if (!CommonDefines.IsEmptyString(spec))
            Keep(status, [.. spec.Split(',').Select(static name => name.Length == 0 ? null : Find(name))]);
    }

    protected void Keep(TargetEffStatus status, T?[] assets) => m_FxSampe[status] = assets;

    protected static T? Find(string name)
    {
        string path = typeof(T) == typeof(Template) ? $"Prefabs/Effect/effects/{name}" : name;
        T? found = Resources.Find<T>(path);
        if (found is null)
            Log.Warn($"fullpath : {path}");
        return found;
    }

    public T?[]? getTargetEffect(TargetEffStatus status) => m_FxSampe.GetValueOrDefault(status);

    /// <summary>Others may use the same assets still.</summary>
    public virtual void clearAll() => m_FxSampe.Clear();
}
