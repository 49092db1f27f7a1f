using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Ui;

/// <summary>Lets a finger move its content inside a mask, with inertia.</summary>
[Requires(typeof(UiRect))]
public sealed class ScrollView : Component
{
    [Child] public SceneObject Content { get; set; } = null!;
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;
    public bool Interactable { get; set; } = true;

    /// <summary>0 to 1 each way; 0,1 is the top left.</summary>
    [Hidden] public Vector2 Normalized { get; set; }
    [Hidden] public Vector2 Velocity { get; set; }

    public event Action<Vector2>? Moved;

    internal void WasMoved() => Moved?.Invoke(Normalized);
}
