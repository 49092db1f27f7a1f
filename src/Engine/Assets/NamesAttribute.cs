namespace Windage.Engine.Assets;

/// <summary>
/// This text names an asset. The content check sees to it that there is one, for every literal that code passes here and every value
/// that a template gives; empty and "none" name nothing.
/// </summary>
/// <param name="path">The asset's path, with {0} for the text.</param>
[AttributeUsage(AttributeTargets.Parameter | AttributeTargets.Property | AttributeTargets.Field)]
public sealed class NamesAttribute<T>(string path = "{0}") : NamesAttribute(typeof(T)) where T : class
{
    public override bool Exists(string name) => name is "" or "none" || Resources.Exists<T>(string.Format(path, name));
}

public abstract class NamesAttribute(Type kind) : Attribute
{
    public string Kind { get; } = kind.Name.ToLowerInvariant();

    public abstract bool Exists(string name);
}
