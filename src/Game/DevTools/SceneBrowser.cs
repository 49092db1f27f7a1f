/*
 * Fills a scroll view with buttons on two levels, groups first and then the scenes of one group.
 * Show rebuilds the whole list on each click: an empty string stands for the top level, another
 * string for the group of that name. The group is kept in a static holder that OnStart reads, so
 * coming back from a test scene lands in the group it was opened from.
 */
namespace Windage.DevTools;

/// <summary>The list of test scenes: first the groups, then what is in one.</summary>
public sealed class SceneBrowser : Component
{
    private static readonly PerGame<string> LastGroup = new("");

    [Child("View")] public ScrollView View { get; set; } = null!;
    [Child] public Label Hint { get; set; } = null!;

    protected override void OnStart() => Show(LastGroup);

    private void Show(string group)
    {
        LastGroup.Value = group;
        IReadOnlyList<TestScene> scenes = TestScenes.All();
        // Goes from the last child to the first, so that a removal doesn't shift the indices still
        // to come.
        for (int i = View.Content.ChildCount - 1; i >= 0; i--)
            View.Content.Child(i).DestroyNow();
        if (group.Length == 0)
        {
            Hint.Text = "ESC back here   F5 again   LEFT, RIGHT to the next";
            foreach (var one in scenes.GroupBy(s => s.Group))
                AddRow(one.Key, $"{one.Count()}", () => Show(one.Key));
        }
        else
        {
            Hint.Text = group;
            AddRow("..", "", () => Show(""));
            foreach (TestScene scene in scenes)
                if (scene.Group == group)
                    AddRow(scene.Title, "", () => SceneKeys.Open(scene));
        }
    }

    private void AddRow(string title, string count, Action open)
    {
        SceneObject row = Resources.Load<Template>("DevTools/SceneRow")!.Instantiate(View.Content);
        row["Title"].Require<Label>().Text = title;
        row["Count"].Require<Label>().Text = count;
        row.Require<Button>().Clicked += open;
    }
}
