using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Assets;
using Windage.Engine.Navigation;
using Windage.Engine.Rendering;
using Windage.Engine.Rendering.Fields;
using Windage.Engine.Ui;

namespace Windage.Ui.Menus.Start;

/// <summary>
/// The field behind the title, with deer in it. The first time ever its picture has to be painted, which takes a while: until then a
/// drawn one covers it.
/// </summary>
public sealed class StartField : Component
{
    private const float EyeHeight = 8.5f, UncoverTime = 0.8f;
    private static readonly Vector2 Sway = new(1.6f, 0.35f);

    private Vector3 heading;
    private FieldLoad? picture;

    public Field Land { get; set; } = null!;
    public Camera Eye { get; set; } = null!;

    [Names<Template>] public string Animal { get; set; } = "";

    /// <summary>Azimuth and distance of each, in degrees and units.</summary>
    public Vector2[] Herd { get; set; } = [];

    protected override void OnStart()
    {
        Eye.Object.Position = Land.At(0, 0) + new Vector3(0, EyeHeight, 0);
        heading = Eye.Object.Euler;
        foreach (Vector2 place in Herd)
        {
            float angle = place.X * Angles.ToRadians;
            Resources.Load<Template>(Animal)!
                .Instantiate(Land.At(MathF.Sin(angle) * place.Y, MathF.Cos(angle) * place.Y), Angles.FromEuler(0, place.X * 37 + place.Y * 11, 0), Object)
                .Add<GrazingDeer>();
        }
        if (DrawList.Current.IsShown)
            picture = FieldLoad.Of(Land.Landscape);
    }

    protected override void Tick()
    {
        Eye.Object.Euler = heading + new Vector3(MathF.Sin(Time.Now * 0.23f) * Sway.Y, MathF.Sin(Time.Now * 0.17f) * Sway.X, 0);
        if (picture is not { IsDone: true } || Object.World.Scenes.FindComponent<SplashView>() is not { } title)
            return;
        picture = null;
        SceneObject cover = title.Object["Cover"];
        Tween.Alpha(cover, 0, UncoverTime).Done(() => cover.Active = false);
    }
}
