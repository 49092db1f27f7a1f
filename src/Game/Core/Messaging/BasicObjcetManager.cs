namespace Windage.Core.Messaging;

/// <summary>Keeps objects by key; a new one replaces the old.</summary>
public class BasicObjcetManager<K, V> where K : notnull where V : class
{
    private readonly Dictionary<K, V> collection = [];

    /// <summary>True when the key was new.</summary>
    public bool signIn(K key, V value)
    {
        bool isNew = !collection.ContainsKey(key);
        collection[key] = value;
        return isNew;
    }

    /// <summary>True when it was there.</summary>
    public bool signOut(K key) => collection.Remove(key);

    public V? Find(K key) => collection.GetValueOrDefault(key);
}
