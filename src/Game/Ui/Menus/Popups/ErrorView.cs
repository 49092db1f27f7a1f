namespace Windage.Ui.Menus.Popups;

/// <summary>Says that something went wrong, until the player closes it.</summary>
public sealed class ErrorView : Component
{
    [Child] public Button btn_close { get; set; } = null!;

    protected override void OnStart() => btn_close.Clicked += shutdown;

    public void shutdown() => Object.Active = false;
}
