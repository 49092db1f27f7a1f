namespace Windage.Profile;

/// <summary>Knows in which folder each small record lies.</summary>
public sealed class LocalIOManager
{
    public LocalIOManager() => NonAccountPath = AccountPath = DeviceInfo.PersistRootPath;

    public static LocalIOManager getInstance() => World.Current.Shared<LocalIOManager>();

    public SharedPrefs prefs { get; } = new();

    /// <summary>The folder of what goes with this computer.</summary>
    public string NonAccountPath { get; set; }

    /// <summary>For what goes with an account; the same folder as long as there are no accounts.</summary>
    public string AccountPath { get; set; }

    /// <summary>Saves the record as it is at the end of this frame.</summary>
    public void WriteToLocalFileSystem(DataObject thing, bool encrypt) => prefs.saveValue(PathOf(thing), thing, encrypt);

    /// <summary>Adds it to its file as one more line. False when it could not be written.</summary>
    public bool AppendToLocalFileSystem(DataObject thing, bool encrypt) => prefs.appendValue(PathOf(thing), thing, encrypt);

    /// <summary>False when there is no good copy of its file.</summary>
    public bool ReadFromLocalFileSystem(DataObject thing, bool decrypt) => prefs.loadValue(PathOf(thing), thing, decrypt);

    private string PathOf(DataObject thing) => Path.Combine(thing.KindOfRelevant == DataObject.Relevant.AccountRelevant ? AccountPath : NonAccountPath, thing.localFileName);
}
