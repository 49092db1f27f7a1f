using System.Collections;
using Windage.Engine.Rendering.Fields;

namespace Windage.Ui.Menus.Start;

/// <summary>
/// The field behind the title, with deer in it. The first time ever its picture has to be painted, which keeps all processors busy: that
/// waits until the title stands, and a drawn picture covers the place meanwhile.
/// </summary>
public sealed class StartField : Component
{
    private const float EyeHeight = 8.5f, UncoverTime = 0.8f;
    private static readonly Vector2 Sway = new(1.6f, 0.35f);

    private Vector3 heading;

    /// <summary>Shown, and so painted, in its time.</summary>
    public Field Land { get; set; } = null!;
    public Camera Eye { get; set; } = null!;

    [Names<Template>] public string Animal { get; set; } = "";

    /// <summary>Azimuth and distance of each, in degrees and units.</summary>
    public Vector2[] Herd { get; set; } = [];

    protected override void OnStart()
    {
        heading = Eye.Object.Euler;
        StartRoutine(Show());
    }

    protected override void Tick() =>
        Eye.Object.Euler = heading + new Vector3(MathF.Sin(Time.Now * 0.23f) * Sway.Y, MathF.Sin(Time.Now * 0.17f) * Sway.X, 0);

    private IEnumerator Show()
    {
        if (!FieldLoad.IsKept(Resources.Load<Landscape>(Land.Place)!))
            yield return Wait.Until(static () => World.Current.Scenes.FindComponent<SplashView>() is { state: SplashView.LoginState.PerformanceFinish });
        Land.Object.Active = true;
        Eye.Object.Position = Land.At(0, 0) + new Vector3(0, EyeHeight, 0);
        foreach (Vector2 place in Herd)
        {
            float angle = place.X * Angles.ToRadians;
            Resources.Load<Template>(Animal)!
                .Instantiate(Land.At(MathF.Sin(angle) * place.Y, MathF.Cos(angle) * place.Y), Angles.FromEuler(0, place.X * 37 + place.Y * 11, 0), Object)
                .Add<GrazingDeer>();
        }
        if (!DrawList.Current.IsShown)
            yield break;
        FieldLoad picture = FieldLoad.Of(Land.Landscape);
        yield return Wait.Until(() => picture.IsDone && Object.World.Scenes.FindComponent<SplashView>() is not null);
        SceneObject cover = Object.World.Scenes.FindComponent<SplashView>()!.Object["Cover"];
        Tween.Alpha(cover, 0, UncoverTime).Done(() => cover.Active = false);
    }
}
