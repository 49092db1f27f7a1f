namespace Windage.Core.Messaging;

public enum EntityType { Entity_UI = 1, Entity_MediatorPlug, Entity_Base }

/// <summary>A component that says what it is to the application, under a number that its owner may give it.</summary>
public abstract class Entity : Component
{
    /// <summary>0 until a kind is set.</summary>
    [Hidden] public EntityType getEntityType { get; protected set; }
    [Hidden] public int UniqueID { get; set; }
}
