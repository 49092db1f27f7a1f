namespace Windage.Core.Messaging;

public enum MediatorEnum { Anonymous, Splash, Game, Shoot, Rec, Quit, Loading }

/// <summary>Has a view that a mediator can stand behind.</summary>
public interface IMediatorPlug
{
    SceneObject GetView();
}

/// <summary>
/// Gives its object a mediator while it lives: the class named after its kind, such as SplashMediator for Splash. A kind without
/// such a class has none.
/// </summary>
public sealed class MediatorPlug : Entity, IMediatorPlug
{
    private static readonly Dictionary<string, Type> Classes =
        typeof(MediatorPlug).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Mediator)) && !t.IsAbstract).ToDictionary(t => t.Name);

    private Mediator? mediator;

    public MediatorEnum mediatorEnum { get; set; }

    public Type? MediatorType => Classes.GetValueOrDefault($"{mediatorEnum}Mediator");

    public SceneObject GetView() => Object;

    protected override void OnCreated()
    {
        getEntityType = EntityType.Entity_MediatorPlug;
        if (MediatorType is not { } type)
            return;
        mediator = (Mediator)Activator.CreateInstance(type, type.Name, Object)!;
        AppFacade.Instance.RegisterMediator(mediator);
        MediatorManager.Instance.signIn(type.Name, mediator);
    }

    protected override void OnDestroyed()
    {
        // Another plug of the kind may have registered one meanwhile: that one stays.
        if (mediator is null)
            return;
        string name = mediator.MediatorName;
        if (MediatorManager.Instance.Find(name) == mediator)
            MediatorManager.Instance.signOut(name);
        if (AppFacade.Instance.RetrieveMediator(name) == mediator)
            AppFacade.Instance.RemoveMediator(name);
    }
}
