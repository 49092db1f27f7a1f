using Windage.Ui.Widgets;

namespace Windage.DevTools.Scenes;

/// <summary>The small classes that templates give to pictures and panels, each at work. Three of them want to be pressed.</summary>
[TestScene("Service/Movers", Settles = 0.8f)]
public sealed class MoversScene : Component
{
    private ChangeUIColor colour = null!;
    private FrameAnim frames = null!;
    private UIFlyCurrency flight = null!;

    protected override void OnStart()
    {
        Studio.Look(Object, Vector3.Zero, 10);
        StartedGame.LoadTables();
        Object.Add<ObjectPool>();
        SceneObject panel = Studio.Make("DevTools/Movers");
        colour = panel.FindDeep("Colour")!.Require<ChangeUIColor>();
        frames = panel.FindDeep("Frames")!.Require<FrameAnim>();
        frames.image = frames.Require<Image>();
        frames.PlayAnimation();
        SceneObject corner = panel.FindDeep("Corner")!;
        panel.FindDeep("Mini")!.Require<AutoLoadMiniTemplateText>().SetData("250");
        flight = panel.FindDeep("Flight")!.Require<UIFlyCurrency>();
        SceneObject note = panel.FindDeep("Note")!, bell = panel.FindDeep("Bell")!;
        note["Close"].Require<Button>().Clicked += () =>
        {
            note.Active = false;
            Tween.Delay(1, () => note.Active = true, Object);
        };
        bell.Require<Button>().Clicked += () => bell.Require<AudioPlayer>().PlaySoundfxOnce("SE_STAR");
        corner.Require<Button>().Clicked += () => Tween.Scale(corner, new Vector3(1.15f), 0.12f).Repeating(Repeat.PingPong, 2);
    }

    protected override void Tick()
    {
        colour.color = Color.Lerp(Color.White, new Color(1, 0.3f, 0.2f), 0.5f + 0.5f * MathF.Sin(Time.Now * 4));
        flight.FlyCurrency(new Vector2(Screen.Width / 2f, Screen.Height * 0.98f), null);
        // It hides after its last picture.
        if (!frames.Object.Active)
            frames.PlayAnimation();
    }
}
