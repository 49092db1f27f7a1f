namespace Windage.DevTools.Scenes;

/// <summary>The small classes that fields and models can carry, each at work; above, what the middle of them sees to all its sides.</summary>
[TestScene("Service/Pieces", Settles = 2.6f)]
public sealed class PiecesScene : Component
{
    private const float Period = 2;
    private const int SideSize = 218;

    private RenderToCubeMap mirror = null!;
    private Label rate = null!;
    private float samplesUntil;

    protected override void OnStart()
    {
        Studio.Outdoors(Object, new Vector3(0, 9, 0), 22);
        SceneObject pieces = Studio.Make("DevTools/Pieces"), sides = Studio.Make("DevTools/SixSides");
        pieces.FindDeep("Balloon")!.Require<ShadowPlane>().Initialize();
        mirror = pieces.FindDeep("Mirror")!.Require<RenderToCubeMap>();
        mirror.newOne = [.. sides["Sides"].Children.Select(static side =>
        {
            RenderTarget picture = new(SideSize, SideSize);
            side.Require<Image>().Texture = picture;
            return picture;
        })];
        SceneLoadInitialize doors = pieces.GetInChildren<SceneLoadInitialize>()!;
        rate = Studio.Buttons(Object, ("DOORS", doors.PlayInitAni));
        doors.PlayInitAni();
    }

    protected override void Tick()
    {
        ShootFps.Instance.Sample();
        if (Time.Now < samplesUntil)
            return;
        if (ShootFps.Instance.End() is > 0 and var pictures)
            rate.Text = $"{pictures} pictures a second";
        ShootFps.Instance.Begin();
        samplesUntil = Time.Now + Period;
        mirror.renderToCubemap();
    }
}
