using System.Numerics;
using Windage.Engine.Animation;
using Windage.Engine.Ui;

namespace Windage.DevTools.Scenes;

/// <summary>The small classes that templates give to pictures, each at work. Two of them want to be pressed.</summary>
[TestScene("Service/Movers", Settles = 0.8f)]
public sealed class MoversScene : Component
{
    private ChangeUIColor colour = null!;
    private FrameAnim frames = null!;

    protected override void OnStart()
    {
        Studio.Look(Object, Vector3.Zero, 10);
        SceneObject panel = Studio.Make("DevTools/Movers");
        colour = panel.FindDeep("Colour")!.Require<ChangeUIColor>();
        frames = panel.FindDeep("Frames")!.Require<FrameAnim>();
        frames.image = frames.Require<Image>();
        frames.PlayAnimation();
        SceneObject corner = panel.FindDeep("Corner")!;
        corner.Require<Button>().Clicked += () => Tween.Scale(corner, new Vector3(1.15f), 0.12f).Repeating(Repeat.PingPong, 2);
    }

    protected override void Tick()
    {
        colour.color = Color.Lerp(Color.White, new Color(1, 0.3f, 0.2f), 0.5f + 0.5f * MathF.Sin(Time.Now * 4));
        // It hides after its last picture.
        if (!frames.Object.Active)
            frames.PlayAnimation();
    }
}
