using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Navigation;

/// <summary>The land that creatures walk on: its height, and where it can be walked. A field's landscape provides it.</summary>
public abstract class Ground : Component
{
    public static Ground? Current => World.Current.Shared<GroundOfWorld>().Ground is { } ground && ground ? ground : null;

    /// <summary>World height of the land under a place.</summary>
    public abstract float HeightAt(float x, float z);
    public abstract Vector3 NormalAt(float x, float z);
    public abstract bool IsWalkable(float x, float z);

    protected internal override void OnEnabled() => Object.World.Shared<GroundOfWorld>().Ground = this;

    private sealed class GroundOfWorld
    {
        public Ground? Ground;
    }
}
