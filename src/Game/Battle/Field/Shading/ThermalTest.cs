using Windage.Engine.Assets;
using Windage.Engine.Rendering;

namespace Windage.Battle.Field.Shading;

/// <summary>While it is enabled, its camera sees warmth: at half the size, through a material that gives warmth its colours.</summary>
[Requires(typeof(Camera))]
public sealed class ThermalTest : Component
{
    private Camera effectCamera = null!;
    private Material? effectMat;
    private RenderTarget? effectRT;

    public string shader { get; set; } = "hunt/SceneThermography";

    /// <summary>Moves all colours towards warm or cold.</summary>
    public float colorOffset { get; set; }

    protected override void OnEnabled()
    {
        effectMat = new Material { Shader = shader };
        effectMat.Set("_ColorOffset", colorOffset);
        effectCamera = Require<Camera>();
        effectCamera.Thermal = true;
        effectCamera.BeforeDraw += TakePicture;
        effectCamera.AfterDraw += ShowPicture;
    }

    protected override void OnDisabled()
    {
        effectCamera.Thermal = false;
        effectCamera.BeforeDraw -= TakePicture;
        effectCamera.AfterDraw -= ShowPicture;
        effectMat = null;
    }

    private void TakePicture(Camera camera) => camera.Target = effectRT = RenderTarget.Rent(Screen.Width / 2, Screen.Height / 2);

    private void ShowPicture(Camera camera)
    {
        camera.Target = null;
        ScreenPass.Draw(effectMat!, effectRT!);
        effectRT!.Return();
    }
}
