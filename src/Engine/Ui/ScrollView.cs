using System.Numerics;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>Lets a finger move its content, with inertia. Give it a mask to cut off what lies outside.</summary>
public sealed class ScrollView : Control
{
    [Child] public SceneObject Content { get; set; } = null!;
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>0 to 1 each way; 0,1 is the top left.</summary>
    [Hidden] public Vector2 Normalized { get; set; }

    /// <summary>Units a second.</summary>
    [Hidden] public Vector2 Velocity { get; set; }

    public event Action<Vector2>? Moved;

    /// <summary>Moves so far that the object is in view, at once or gliding.</summary>
    public void Show(SceneObject child, bool glide = false) { }

    internal void WasMoved() => Moved?.Invoke(Normalized);
}
