namespace Windage.Core.Panels;

/// <summary>Lets a template carry an asset, so that it comes and stays with the template in the pool.</summary>
public abstract class BaseLoad<T> : Component where T : class
{
    public T? m_loadObject { get; set; }

    public T? GetLoadObject() => m_loadObject;
}
