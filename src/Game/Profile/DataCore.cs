using System.Reflection;

namespace Windage.Profile;

/// <summary>
/// Holds the data models of the running game: one of each class in this folder marked with <see cref="ModleAttribute"/>. So far there is
/// only the player's.
/// </summary>
public sealed class DataCore
{
    private readonly Dictionary<Type, IModelNetwork> models = [];
    private volatile bool ready;
    private ABVersion? variant;

    public DataCore()
    {
        iocContainer.initialize();
        foreach (Type type in iocContainer.ScanForAnnotatedClasses(typeof(DataCore).Namespace!)!)
            if (type.GetCustomAttribute<ModleAttribute>(inherit: false) is { type: DataSource.FromNetwork })
                models.Add(type, (IModelNetwork)Activator.CreateInstance(type)!);
        iocContainer.deInitialize();
    }

    public static DataCore Instance => World.Current.Shared<DataCore>();

    /// <summary>Set by the worker once the configuration is read.</summary>
    public bool DataReady { get => ready; set => ready = value; }

    public LocalIOManager ioMgr => LocalIOManager.getInstance();

    /// <summary>The variant of the configuration that this player has.</summary>
    public ABVersion abVer => variant ?? CreateABVersion();

    /// <summary>Begins with the usual one.</summary>
    public ABVersion CreateABVersion() => variant = new ABVersion();

    /// <summary>Nothing is left to read by then.</summary>
    public void ReadLocalFile() => DataReady = true;

    /// <summary>None for a class that is no model.</summary>
    public T? getNetworkProxy<T>() where T : class => models.GetValueOrDefault(typeof(T)) as T;

    /// <summary>None: the configuration has no models, everybody reads its tables.</summary>
    public T? getConfigProxy<T>(DataSource source) where T : class => null;
}
