namespace Windage.Core.Messaging;

/// <summary>For views that hear nothing but are to be found by the application.</summary>
public sealed class AnonymousMediator(string mediatorName, SceneObject viewComponent) : Mediator(mediatorName, viewComponent);
