using Windage.Engine.Input;

namespace Windage.DevTools.Editing;

/// <summary>Comes when somebody closes the window over rows that no file has yet: they can be saved or dropped, or he stays.</summary>
public sealed class UnsavedRows : Component
{
    private Func<IReadOnlyList<string>> save = null!;

    [Child("Dialog/Card/Text")] public Label Text { get; set; } = null!;
    [Child("Dialog/Card/Save")] public Button SaveButton { get; set; } = null!;
    [Child("Dialog/Card/Drop")] public Button Drop { get; set; } = null!;
    [Child("Dialog/Card/Close")] public Button Stay { get; set; } = null!;

    /// <param name="isChanged">There is something to lose.</param>
    /// <param name="save">Tells what keeps it from being saved.</param>
    public static void Watch(Func<bool> isChanged, Func<IReadOnlyList<string>> save)
    {
        World world = World.Current;
        world.MayClose = () =>
        {
            if (!isChanged())
                return true;
            if (world.Scenes.FindComponent<UnsavedRows>() is null)
                Studio.Make("DevTools/UnsavedRows").Require<UnsavedRows>().save = save;
            return false;
        };
    }

    protected override void OnCreated()
    {
        Stay.Clicked += Object.Destroy;
        Drop.Clicked += Object.World.Quit;
        SaveButton.Clicked += () =>
        {
            IReadOnlyList<string> problems = save();
            if (problems.Count == 0)
                Object.World.Quit();
            else
                Text.Text = $"[red]Not saved:[/] {problems[0]}";
        };
    }

    protected override void Tick()
    {
        if (Keys.WasPressed(Key.Escape))
            Object.Destroy();
    }
}
