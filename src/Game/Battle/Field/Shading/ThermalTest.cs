using Windage.Engine.Assets;
using Windage.Engine.Rendering;

namespace Windage.Battle.Field.Shading;

/// <summary>While it is enabled, its camera sees warmth, in the colours of a thermal sight. It stands before other effects of the camera, such as a lens.</summary>
[Requires(typeof(Camera))]
public sealed class ThermalTest : Component
{
    private Camera effectCamera = null!;
    private ScreenEffect colors = null!;

    public string shader { get; set; } = "hunt/SceneThermography";

    protected override void OnCreated()
    {
        effectCamera = Require<Camera>();
        colors = Object.Add(new ScreenEffect { Shader = shader, Strength = 0 });
    }

    protected override void OnEnabled() => Show(true);

    protected override void OnDisabled() => Show(false);

    private void Show(bool on)
    {
        effectCamera.Thermal = on;
        colors.Strength = on ? 1 : 0;
    }
}
