using Windage.Engine.Audio;
using Windage.Engine.Input;
using Windage.Engine.Navigation;
using Windage.Engine.Rendering.Effects;
using Windage.Ui.Menus.Start;

namespace Windage.DevTools.Scenes;

/// <summary>
/// The show scene: everything the engine does, in one morning. A click shoots: deer flee, the barrel falls over. T looks for warmth,
/// 1 to 4 choose the quality, the button at the top opens a panel.
/// </summary>
public sealed class MeadowScene : Component
{
    private const float EyeHeight = 8.5f;
    private static readonly string[] QualityNames = ["LOW", "MIDDLE-LOW", "MIDDLE-HIGH", "HIGH"];

    private readonly List<GrazingDeer> herd = [];
    private SceneObject? panel;
    private int shots;

    public Camera Eye { get; set; } = null!;
    public SceneObject Hud { get; set; } = null!;
    public SceneObject Barrel { get; set; } = null!;

    [Names<Template>] public string Panel { get; set; } = "";

    /// <summary>Azimuth and distance of each deer, in degrees and units.</summary>
    public Vector2[] Deer { get; set; } = [];

    protected override void OnStart()
    {
        Ground ground = Ground.Current!;
        Eye.Object.Position = ground.At(0, 0) + new Vector3(0, EyeHeight, 0);
        Barrel.Position = ground.At(Barrel.Position.X, Barrel.Position.Z);
        foreach (Vector2 place in Deer)
        {
            float angle = place.X * Angles.ToRadians;
            SceneObject deer = Resources.Load<Template>("Prefabs/Targets/Animal/deer")!
                .Instantiate(ground.At(MathF.Sin(angle) * place.Y, MathF.Cos(angle) * place.Y), Angles.FromEuler(0, place.X * 37 + place.Y * 11, 0), Object);
            herd.Add(deer.Add<GrazingDeer>());
        }
        Hud["Menu"].Require<Button>().Clicked += OpenPanel;
        ShowQuality();
    }

    protected override void Tick()
    {
        if (Keys.WasPressed(Key.T))
            Eye.Thermal = Eye.Require<ScreenEffect>().Enabled = !Eye.Thermal;
        for (Key key = Key.D1; key <= Key.D4; key++)
            if (Keys.WasPressed(key))
            {
                Quality.Class = (QualityClass)(key - Key.D1);
                ShowQuality();
            }
        foreach (Touch touch in Touches.All)
            if (touch.Phase == TouchPhase.Began && !Touches.IsOverUi(touch.Id))
                Shoot(touch.Position);
    }

    private void ShowQuality() => Hud["Quality/Text"].Require<Label>().Text = QualityNames[(int)Quality.Class];

    private void Shoot(Vector2 at)
    {
        Require<AudioSource>().PlayOnce(Resources.Load<AudioClip>("rifle_hunting"));
        Hud["Shots/Value"].Require<Label>().SetNumber(++shots);
        var (origin, direction) = Eye.RayThrough(at);
        bool met = Rays.Cast(origin, direction, out Hit hit, 2000, Layers.Everything & ~Layers.Mask("JinJie", "JvJiao"));
        Vector3 place = met ? hit.Point : origin + direction * 300;
        if (met && hit.Object.GetInParents<GrazingDeer>() is { } victim)
            victim.Die();
        else if (met && hit.Collider.Body is { } body && body)
            body.AddForceAt(direction * 75, hit.Point, ForceMode.Impulse);
        if (met)
            Splash(hit);
        foreach (GrazingDeer deer in herd)
            deer.Startle(Vector3.Distance(deer.Object.Position, place) < 60 ? place : origin);
    }

    private static void Splash(Hit hit)
    {
        bool flesh = hit.Object.GetInParents<GrazingDeer>() is not null;
        SceneObject splash = Resources.Load<Template>(flesh ? "Prefabs/Effect/Blood_01" : "Prefabs/Effect/grass")!.Instantiate(hit.Point, Quaternion.Identity);
        splash.GetInChildren<ParticleEffect>()!.Play();
        splash.Destroy(3);
        AudioSource sound = splash.Add<AudioSource>();
        sound.Spatial = true;
        sound.PlayOnce(Resources.Load<AudioClip>(flesh ? "hit_flesh" : "hit_grass"));
    }

    private void OpenPanel()
    {
        if (panel || Resources.Load<Template>(Panel) is not { } template)
            return;
        SceneObject opened = panel = template.Instantiate(Hud.Parent);
        Play("UI_BUTTON");
        opened["Dialog/Card/Close"].Require<Button>().Clicked += () =>
        {
            Play("UI_SETTINGMISS");
            ClipPlayer clips = opened.Require<ClipPlayer>();
            clips.Play("close");
            opened.Destroy(clips.Length("close"));
        };
    }

    private void Play([Names<AudioClip>] string sound) => Require<AudioSource>().PlayOnce(Resources.Load<AudioClip>(sound));
}
