/*
 * Gives two boxes the same component and schedules one call on both after five seconds, when the
 * red one, destroyed at three, is gone and the green one is still there. Begin runs at the start
 * and again on each press of AGAIN, and the label shows what restoreTrans returned for either box.
 */
namespace Windage.DevTools.Scenes;

/// <summary>What happens to a call that comes after its thing is gone: one box is called back in time, the other is destroyed before that.</summary>
[TestScene("Service/Destroyed", Settles = 6)]
public sealed class DestoryTestManager : Component
{
    private const float Gone = 3, Called = 5;

    private Label line = null!;

    protected override void OnStart()
    {
        Studio.Outdoors(Object, new Vector3(0, 2, 0), 12);
        line = Studio.Buttons(Object, ("AGAIN", Begin));
        Begin();
    }

    private void Begin()
    {
        line.Text = $"The red box goes after {Gone} s, both are called to the middle after {Called} s";
        PluginDestoryObject stays = Box(new Vector3(-4, 1, 0), new Color(0.35f, 0.7f, 0.35f)), goes = Box(new Vector3(4, 1, 0), new Color(0.85f, 0.3f, 0.25f));
        goes.Object.Destroy(Gone);
        Game.DelayedCall(() => Call(stays, goes), Called);
        // Green has to outlive the call, so it goes at 5 + 3 = 8 s, which also clears the round
        // away.
        stays.Object.Destroy(Called + Gone);
    }

    private void Call(PluginDestoryObject stays, PluginDestoryObject goes) => line.Text = $"green {stays.restoreTrans()}, red {goes.restoreTrans()}";

    private PluginDestoryObject Box(Vector3 place, Color color)
    {
        SceneObject box = new("Box", Object) { Position = place };
        box.Add<ModelRenderer>().Model = StandInBox.Make(new Vector3(2), default, color);
        return box.Add<PluginDestoryObject>();
    }
}
