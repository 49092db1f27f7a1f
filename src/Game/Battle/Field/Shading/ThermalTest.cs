namespace Windage.Battle.Field.Shading;

/// <summary>While it is enabled, its camera sees warmth, in the colours of a thermal sight and as coarse as one.</summary>
[Requires(typeof(Camera))]
public sealed class ThermalTest : Component
{
    private Camera effectCamera = null!;
    private Material? effectMat;

    /// <summary>Kept while it is on: others that ask for pictures of another size would have it made anew each time.</summary>
    private RenderTarget? effectRT;

    public string shader { get; set; } = "hunt/SceneThermography";

    /// <summary>Lets all look warmer or colder, in shares of the scale.</summary>
    public float colorOffset { get; set; }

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
        effectRT?.Return();
        effectRT = null;
    }

    private void TakeAside(Camera camera)
    {
        int width = Screen.Width / 2, height = Screen.Height / 2;
        if (effectRT?.Width != width || effectRT.Height != height)
        {
            effectRT?.Return();
            effectRT = RenderTarget.Rent(width, height);
        }
        camera.Target = effectRT;
    }

    private void Show(Camera camera)
    {
        camera.Target = null;
        ScreenPass.Draw(effectMat!, effectRT!);
    }
}
