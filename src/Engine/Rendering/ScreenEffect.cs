using System.Numerics;
using Windage.Engine.Assets;
using Windage.Engine.Scene;

namespace Windage.Engine.Rendering;

/// <summary>
/// A pass over the whole picture of the camera on its object. Ready-made shaders: "thermal", "lens" (a scope), "edge" (pain and danger);
/// their files say which values they take.
/// </summary>
[Requires(typeof(Camera))]
public sealed class ScreenEffect : Component
{
    private Camera? camera;

    /// <summary>0 leaves the picture as it is and costs nothing.</summary>
    public float Strength { get; set; } = 1;

    /// <summary>Left out below this quality.</summary>
    public QualityClass From { get; set; }

    public string Shader
    {
        get => Material.Shader;
        set => Material.Shader = value;
    }

    public Material Material { get; set; } = new();

    /// <summary>
    /// The round part that a lens leaves open: its middle from the picture's, in widths and heights, and its radius in widths.
    /// Nothing else is drawn then.
    /// </summary>
    public Vector3 Circle
    {
        get => Material.GetVector("circle") is var c ? new Vector3(c.X, c.Y, c.Z) : default;
        set => Material.Set("circle", new Vector4(value, 0));
    }

    internal bool IsSeen => Strength > 0 && Quality.Class >= From;

    protected internal override void OnEnabled()
    {
        camera = Object.Require<Camera>();
        camera.Effects.Add(this);
    }

    protected internal override void OnDisabled() => camera?.Effects.Remove(this);
}
