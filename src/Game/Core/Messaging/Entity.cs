namespace Windage.Core.Messaging;

public enum EntityType { Entity_UI = 1, Entity_MediatorPlug, Entity_Base }

/// <summary>A component that can be told apart by its kind and by a number that its owner may give it.</summary>
public abstract class Entity : Component
{
    /// <summary>0 until a kind is set.</summary>
    [Hidden] public EntityType getEntityType { get; protected set; }
    [Hidden] public int UniqueID { get; set; }
}
