using Windage.Engine.Assets;
using Windage.Engine.Rendering;

namespace Windage.Battle.Field.Shading;

/// <summary>While it is enabled, its camera sees warmth, in the colours of a thermal sight and as coarse as one.</summary>
[Requires(typeof(Camera))]
public sealed class ThermalTest : Component
{
    private Camera effectCamera = null!;
    private RenderTarget? effectRT;

    public string shader { get; set; } = "hunt/SceneThermography";

    /// <summary>Lets all look warmer or colder, in shares of the scale.</summary>
    public float colorOffset { get; set; }

    private Material? effectMat;

    protected override void OnEnabled()
    {
        effectMat ??= new Material { Shader = shader };
        effectMat.Set("_ColorOffset", colorOffset);
        effectCamera = Require<Camera>();
        effectCamera.Thermal = true;
        effectCamera.BeforeDraw += TakeAside;
        effectCamera.AfterDraw += Show;
    }

    protected override void OnDisabled()
    {
        effectCamera.Thermal = false;
        effectCamera.BeforeDraw -= TakeAside;
        effectCamera.AfterDraw -= Show;
    }

    private void TakeAside(Camera camera) => camera.Target = effectRT = RenderTarget.Rent(Screen.Width / 2, Screen.Height / 2);

    private void Show(Camera camera)
    {
        camera.Target = null;
        ScreenPass.Draw(effectMat!, effectRT!);
        effectRT!.Return();
    }
}
