namespace Windage.Profile;

/// <summary>Holds the data models of the running game. The player's is the only one.</summary>
public sealed class DataCore
{
    private volatile bool ready;

    public DataCore() => _ = getNetworkProxy<PlayerProxy>();

    public static DataCore Instance => World.Current.Shared<DataCore>();

    /// <summary>Set by the worker once the configuration is read.</summary>
    public bool DataReady { get => ready; set => ready = value; }

    public LocalIOManager ioMgr => LocalIOManager.Instance;

    public T getNetworkProxy<T>() where T : class, new() => World.Current.Shared<T>();
}
