namespace Windage.Profile;

/// <summary>A data model that <see cref="DataCore"/> holds.</summary>
public interface IModelNetwork;

public enum DataSource { FromNetwork, FromLocal, FromBoth }

/// <summary>Has the class found and made at start. Those whose data doesn't come from the network are made by whoever needs them.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ModleAttribute : Attribute
{
    public DataSource type { get; init; } = DataSource.FromNetwork;
}
