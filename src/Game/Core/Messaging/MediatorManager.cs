namespace Windage.Core.Messaging;

/// <summary>The mediators in use, by name.</summary>
public sealed class MediatorManager : BasicObjcetManager<string, Mediator>
{
    public static MediatorManager Instance => Singleton<MediatorManager>.Instance;
}
