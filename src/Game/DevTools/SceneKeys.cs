using Windage.Engine.Input;

namespace Windage.DevTools;

/// <summary>Leads from one test scene to the next, and back to the list.</summary>
public sealed class SceneKeys : Component
{
    private static readonly PerGame<TestScene?> Shown = new((TestScene?)null);

    /// <summary>Opens a test scene that these keys can be used in.</summary>
    public static void Open(TestScene scene)
    {
        if (!World.Current.Scenes.FindComponent<SceneKeys>())
        {
            SceneObject keys = new("Scene keys");
            keys.SurviveLoads();
            keys.Add<SceneKeys>();
        }
        Shown.Value = scene;
        Time.Scale = 1;
        scene.Open();
    }

    /// <summary>What an edit can't bring into the open scene shows when it is opened again.</summary>
    public static void Follow(LiveReload reload) => reload.Reloaded += complete =>
    {
        if (!complete && Shown.Value is { } scene)
            Open(scene);
    };

    protected override void Tick()
    {
        if (Keys.WasPressed(Key.Escape))
            Open(TestScenes.Find("Scene/Browser")!);
        else if (Keys.WasPressed(Key.F5) && Shown.Value is { } scene)
            Open(scene);
        else if (Keys.WasPressed(Key.Right))
            Go(1);
        else if (Keys.WasPressed(Key.Left))
            Go(-1);
    }

    private static void Go(int by)
    {
        IReadOnlyList<TestScene> all = TestScenes.All();
        for (int i = 0; i < all.Count; i++)
            if (all[i].Name == Shown.Value?.Name)
            {
                Open(all[(i + by + all.Count) % all.Count]);
                return;
            }
    }
}
