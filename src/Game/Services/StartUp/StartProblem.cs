namespace Windage.Services.StartUp;

/// <summary>Tells the player why the game can't begin, and offers to try again.</summary>
public sealed class StartProblem : Component
{
    private Global? start;

    [Child] public Label Reason { get; set; } = null!;
    [Child] public Button Retry { get; set; } = null!;
    [Child] public Button Quit { get; set; } = null!;

    public static void Show(string reason, Global start)
    {
        Log.Error($"the game can't begin: {reason}");
        if (Resources.Load<Template>("UnPack/RoomIsFullRoot")?.Instantiate().GetInChildren<StartProblem>() is not { } panel)
            return;
        panel.start = start;
        // A path is too long for one line: a blank without width lets it go on in the next.
        panel.Reason.Text = reason.Replace("/", "/\u200b").Replace("\\", "\\\u200b");
    }

    protected override void OnCreated()
    {
        Retry.Clicked += () =>
        {
            Object.Root.Destroy();
            start?.Begin();
        };
        Quit.Clicked += () => Object.World.Quit();
    }
}
