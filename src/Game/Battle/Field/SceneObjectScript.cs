namespace Windage.Battle.Field;

/// <summary>Marks a thing of a field with its number.</summary>
public sealed class SceneObjectScript : Component
{
    public int id { get; set; }
}
