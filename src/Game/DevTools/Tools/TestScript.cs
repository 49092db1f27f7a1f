using Windage.Engine.Input;

namespace Windage.DevTools.Tools;

/// <summary>The keypad's Enter while developing: a level's opening goes on to its next view at once, whatever it waits for.</summary>
public sealed class TestScript : Component
{
    public static void Watch()
    {
        SceneObject key = new("Opening key");
        key.SurviveLoads();
        key.Add<TestScript>();
    }

    protected override void Tick()
    {
        if (Keys.WasPressed(Key.KpEnter) && EventBus.HasListener(FieldManager.ShowPlay))
            EventBus.Broadcast(FieldManager.ShowPlay);
    }
}
