using Windage.Engine.Assets;
using Windage.Engine.Input;
using Windage.Engine.Ui;

namespace Windage.Tests.Play;

/// <summary>Somebody who presses whatever there is, at any moment.</summary>
public sealed class RandomTapTests : GameTest
{
    private const int Taps = 1500;

    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    [Trait("Category", "Slow")]
    public void RandomTapsBreakNothingAndLeaveNobodyStuck(int seed)
    {
        Random chance = new(seed);
        Queue<string> last = [];
        Dictionary<string, int> scenes = [];
        World.Scenes.Load(SceneName.SplashScene);
        try
        {
            for (int i = 0; i < Taps; i++)
            {
                Resources.FinishLoads();
                AsyncTask.Instance.Finish();
                last.Enqueue(Press(chance));
                if (last.Count > 12)
                    last.Dequeue();
                World.Run(chance.NextSingle() * 1.5f);
                string scene = World.Scenes.Active.Name;
                scenes[scene] = scenes.GetValueOrDefault(scene) + 1;
            }
        }
        catch (Exception e)
        {
            throw new InvalidOperationException($"after {string.Join(", ", last)}", e);
        }
        // Whoever gets stuck sees one of them only.
        Assert.True(scenes.GetValueOrDefault(SceneName.GameScene) > Taps / 20, string.Join(", ", scenes));
        Assert.True(scenes.Where(static s => SceneName.isShootingScene(s.Key)).Sum(static s => s.Value) > Taps / 20, string.Join(", ", scenes));
    }

    private string Press(Random chance)
    {
        if (chance.Next(12) == 0)
        {
            KeyState keys = World.Shared<KeyState>();
            keys.Feed(Key.Escape, down: true);
            World.Step();
            keys.Feed(Key.Escape, down: false);
            return "Escape";
        }
        List<Button> buttons = [];
        foreach (SceneObject root in World.Scenes.Loaded.Append(World.Scenes.Survivors).SelectMany(static s => s.Roots).ToList())
            root.GetAllInChildren(buttons);
        // The one that ends the game would end the test.
        buttons.RemoveAll(static b => !b.CanBePressed || b.Name == "btnQuit");
        if (buttons.Count == 0)
            return "nothing";
        Button one = buttons[chance.Next(buttons.Count)];
        string path = one.Object.PathFromRoot();
        return UiTouch.Tap(one.Object) ? path : "nothing";
    }
}
