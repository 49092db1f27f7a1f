namespace Windage.Core.Messaging;

/// <summary>For views that hear nothing, but can be found by name.</summary>
public sealed class AnonymousMediator(string mediatorName, SceneObject viewComponent) : Mediator(mediatorName, viewComponent);
